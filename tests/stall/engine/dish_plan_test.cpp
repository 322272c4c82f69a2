#include "stall/engine/guests/dish_plan.h"
#include "engine/data/files.h"
#include "engine/scene/world.h"
#include "tables/stall_table.h"
#include "tests/engine/temporary_folder.h"

#include <gtest/gtest.h>

static DishSetupController& load(const std::string& xml) {
    static TemporaryFolder folder;
    std::filesystem::create_directories(folder / "Dish/Kitchen");
    std::ofstream(folder / "Dish/Kitchen/KitchenDish1.xml") << xml;
    assets::setFolder(folder / "");
    auto& plan = World::the().add("plan").add<DishSetupController>();
    plan.getAllInfoFromResource("Kitchen", "KitchenDish1");
    return plan;
}

TEST(DishPlan, GivesOneCustomerAfterTheOther) {
    auto& plan = load(R"(<DishInfoPerLevel><content>
        <SetupDish>
          <dishType>
            <DishType><dishType>Nasi Putih</dishType><sideDish><SideDish><dish>Kari</dish></SideDish><SideDish><dish>Ayam</dish></SideDish></sideDish></DishType>
            <DishType><dishType>Kopi O</dishType></DishType>
          </dishType>
          <timeInterval>2.5</timeInterval><maxCustomer>3</maxCustomer>
        </SetupDish>
        <SetupDish><dishType/></SetupDish>
      </content></DishInfoPerLevel>)");
    EXPECT_EQ(plan.customerCount(), 2);
    EXPECT_EQ(plan.timeInterval(), 2.5f) << "of the first one, before anybody came";
    for (int twice = 0; twice < 2; ++twice) {
        plan.getInfoDish(0);
        ASSERT_EQ(plan.dishType().size(), 2u);
    }
    EXPECT_EQ(plan.dishType()[0].sideDish[1].dish, "Ayam");
    EXPECT_EQ(plan.dishType()[1].dishType, "Kopi O");
    EXPECT_EQ(plan.maxCustomer(), 3);
    plan.getInfoDish(1);
    EXPECT_TRUE(plan.dishType().empty());
}

TEST(DishPlan, BrokenOnesSendNobody) {
    for (auto xml : {"", "<DishInfoPerLevel><content>", "<DishInfoPerLevel/>",
                     "<DishInfoPerLevel><content><SetupDish><maxCustomer>two</maxCustomer></SetupDish></content></"
                     "DishInfoPerLevel>"}) {
        auto& plan = load(xml);
        EXPECT_EQ(plan.customerCount(), 0) << xml;
        plan.getInfoDish(0);
        EXPECT_EQ(plan.getSetupDishInfo(0), nullptr);
        World::the().clear();
    }
}

TEST(DishPlan, GrowsFromTheStallsTable) {
    auto& plan = World::the().add("plan").add<DishSetupController>();
    plan.getAllInfoFromResource("Kitchen", "KitchenDish30");
    EXPECT_EQ(plan.customerCount(), 16);
    EXPECT_EQ(plan.maxCustomer(), 3);
    EXPECT_EQ(plan.timeInterval(), StallTable::of("Kitchen").interval(29));
    plan.getInfoDish(1);
    EXPECT_EQ(plan.dishType().size(), 3u);
}
