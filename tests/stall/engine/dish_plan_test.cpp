/*
 * Checks how planOf gets the customers of a level, from an XML file or from the stall's table. The
 * helper load() writes a file and plans the level it belongs to; orderOf then shows which foods
 * the planned names stand for.
 */
#include "stall/engine/guests/dish_plan.h"
#include "engine/data/files.h"
#include "tables/stall_table.h"
#include "tests/engine/temporary_folder.h"

#include <gtest/gtest.h>

// Index 0 reads KitchenDish1.xml, so that is the file written, and a later call overwrites it. The
// folder is static because assets keep looking into it after the call. The stream is a temporary
// and closes at the end of its statement, so the text is on disk before planOf reads it.
static DishPlan load(const std::string& xml) {
    const StallTable& kitchen = StallTable::of("Kitchen");
    static TemporaryFolder folder;
    std::filesystem::create_directories(folder / "Dish/Kitchen");
    std::ofstream(folder / "Dish/Kitchen/KitchenDish1.xml") << xml;
    assets::setFolder(folder / "");
    return planOf(kitchen, 0);
}

TEST(DishPlan, GivesOneCustomerAfterTheOther) {
    DishPlan plan = load(R"(<DishInfoPerLevel><content>
        <SetupDish>
          <dishType>
            <DishType><dishType>Nasi Putih</dishType><sideDish><SideDish><dish>Kari</dish></SideDish><SideDish><dish>Ayam</dish></SideDish></sideDish></DishType>
            <DishType><dishType>Kopi O</dishType></DishType>
          </dishType>
          <timeInterval>2.5</timeInterval><maxCustomer>3</maxCustomer>
        </SetupDish>
        <SetupDish><dishType/></SetupDish>
      </content></DishInfoPerLevel>)");
    ASSERT_EQ(plan.size(), 2u);
    EXPECT_EQ(plan[0].timeInterval, 2.5f);
    EXPECT_EQ(plan[0].maxCustomer, 3);
    // The plan keeps Ayam as the second side, as checked below, but the order drops it after Kari.
    EXPECT_EQ(orderOf(StallTable::of("Kitchen"), plan[0].dishType),
              (std::vector<Foods>{{"nasiputih", "kari"}, {"kopi"}}));
    EXPECT_EQ(plan[0].dishType[0].sideDish.at(1), "Ayam");
    // A customer without dishes stays in the plan as an empty entry.
    EXPECT_TRUE(plan[1].dishType.empty());
}

TEST(DishPlan, BrokenOnesSendNobody) {
    // No text, tags left open, no content, and a word where a number belongs: the last one too
    // must empty the whole plan.
    for (auto xml : {"", "<DishInfoPerLevel><content>", "<DishInfoPerLevel/>",
                     "<DishInfoPerLevel><content><SetupDish><maxCustomer>two</maxCustomer></SetupDish></content></"
                     "DishInfoPerLevel>"}) {
        EXPECT_TRUE(load(xml).empty()) << xml;
    }
}

TEST(DishPlan, GrowsFromTheStallsTable) {
    // Index 29 is level 30, for which load() writes no file.
    DishPlan plan = planOf(StallTable::of("Kitchen"), 29);
    ASSERT_EQ(plan.size(), 16u);
    EXPECT_EQ(plan[0].maxCustomer, 3);
    EXPECT_EQ(plan[0].timeInterval, StallTable::of("Kitchen").interval(29));
    EXPECT_EQ(plan[1].dishType.size(), 3u);
}
