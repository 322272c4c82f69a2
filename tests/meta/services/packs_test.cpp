/*
 * Buys packs from a local store and checks that a payment is granted once, whether it arrives at
 * once, later, at the next start or from the server's list. buy taps its way through the shop, and
 * answer waits for the message box, reads it and closes it. What keeps a purchase from counting
 * twice is its transaction id, recorded in the save. Replies of the server are changed under the
 * mutex it shares with the test.
 */
#include "meta/services/shop/packs.h"
#include "engine/ui/button.h"
#include "foundation/loading.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "meta/services/news/news_manager.h"
#include "meta/services/shop/purchase_records.h"
#include "meta/services/social_login.h"
#include "save/other_data.h"
#include "tests/meta/services/with_server.h"

using Outcome = Store::Outcome;

// Product ids start with this; gems20 behind another prefix grants nothing.
static const std::string app = "com.farrowdene.brindova.";

struct Packs : WithServer {
    void buy(const std::string& pack) {
        play.wait(1).tap("gemGeneral").wait(1);
        if (pack.starts_with("coins")) play.tap("ToCoins").wait(1);
        // tap goes by name, so the button of this pack gets a name of its own. It keeps it, which
        // is why the offer test looks for the button below the pack.
        find(pack)->getBelow<Button>()->object().rename("Buy it");
        play.tap("Buy it").tap("Buy it").wait(2);
    }
    std::string answer() {
        // The message may hang on a server's answer, which takes no fixed time.
        waitUntil([] { return find("Message") != nullptr; });
        std::string words = play.words("Message");
        play.wait(1).tap("Ok").wait(1);
        return words;
    }
};

TEST(PackOf, KnowsOnlyWhatTheGameSells) {
    // The sale id grants the same amount as the plain one. An amount must fit its kind: 20 exists
    // for gems but not for coins.
    for (auto [id, amount] : {std::pair{"gems20", 20},
                              {"gems20sale", 20},
                              {"coins20000", 20000},
                              {"gems999999", 0},
                              {"coins20", 0},
                              {"gems", 0},
                              {"gems-20", 0},
                              {"20", 0},
                              {"", 0}}) {
        auto pack = packOf(app + id);
        EXPECT_EQ(pack ? pack->amount : 0, amount) << id;
    }
}

TEST_F(Packs, AreGrantedOnceAndOutliveACrash) {
    buy("gems35");
    EXPECT_EQ(OtherData::gems(), 35) << "two taps, one purchase";
    // Drops what is in memory, so the next 35 is read from the save.
    SaveData::forget();
    EXPECT_EQ(OtherData::gems(), 35);
    play.phone.store.restore([](bool) {});
    play.wait(2);
    EXPECT_EQ(OtherData::gems(), 35);
}

TEST_F(Packs, WhatIsPaidLaterIsGrantedLater) {
    play.phone.store.outcome = Outcome::WaitsForPayment;
    buy("coins500");
    // Nothing is granted while the payment is open; the coins follow during the wait below.
    EXPECT_EQ(OtherData::totalMoney(), 0);
    EXPECT_EQ(answer(), "It will be yours as soon as the store has your payment.");
    play.wait(10);
    EXPECT_EQ(OtherData::totalMoney(), 500);
}

TEST_F(Packs, NothingIsGrantedForNothing) {
    for (auto outcome : {Outcome::Cancelled, Outcome::Failed}) {
        play.phone.store.outcome = outcome;
        buy("gems20");
        EXPECT_EQ(OtherData::gems(), 0);
        // A failure brings a message, a cancelled purchase none, so there the shop itself is
        // closed for the next round.
        if (outcome == Outcome::Failed)
            EXPECT_TRUE(answer().starts_with("The purchase failed"));
        else
            play.tap("Close");
    }
}

TEST_F(Packs, WhatTheGameDoesNotSellIsRecordedAndGrantsNothing) {
    // Raises the store's event directly, with a pack the game does not know.
    play.phone.store.purchased({app + "gems999", "receipt"});
    SaveData::forget();
    EXPECT_TRUE(SaveData::gameData().isTransactionRecordExist("receipt"));
    EXPECT_EQ(OtherData::gems(), 0);
}

TEST_F(Packs, PaidBeforeTheGameEndedIsGrantedAtTheNextStart) {
    play.phone.store.buy(app + "gems70", [](Outcome) {});
    play.phone.store.purchased.clear();  // as if the game had ended just then
    play.wait(2);
    EXPECT_EQ(OtherData::gems(), 0);
    auto& records = *find<PurchaseTransactionRecordManager>();
    // With the listeners cleared, the steps of a start are run by hand: the manager sets itself up
    // again and the map reports that it has loaded.
    records.created();
    Loading::loadedEvent("MainMenu");
    play.wait(2);
    EXPECT_EQ(OtherData::gems(), 70);
}

TEST_F(Packs, ComeBackFromTheServer) {
    int logins = 0;
    SocialLoginButton::loginSucceededEvent.add([&] { ++logins; });
    play.phone.signIn.outcome = LocalSignIn::Outcome::Cancelled;
    play.tap("gemGeneral").wait(1).tap("SignIn").wait(2);
    EXPECT_TRUE(answer().starts_with("Signing in did not work"));
    play.phone.signIn.outcome = LocalSignIn::Outcome::SignsIn;
    play.tap("SignIn").wait(2);
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(play.phone.signIn.permissions, (std::vector<std::string>{"public_profile", "email"}));
    play.tap("Close").wait(1);

    buy("gems35");
    play.tap("Restore");
    EXPECT_EQ(answer(), "You have all your purchases already.");
    SaveData::gameData() = {};  // another device
    play.tap("Restore");
    EXPECT_EQ(answer(), "Your purchases are back!");
    EXPECT_EQ(OtherData::gems(), 35);

    auto restore = [&](std::string body) {
        // Puts the real prefix in for APP. and ends because the prefix does not contain that text
        // itself.
        for (std::size_t at; (at = body.find("APP.")) != body.npos;) body.replace(at, 4, app);
        {
            // The server's thread reads this too. The lock ends with the block, because the server
            // needs it to answer the tap below.
            std::lock_guard lock(mutex);
            broken = body;
        }
        play.tap("Restore");
        return answer();
    };
    // These are readable lists with nothing to grant: an id is missing, the pack or prefix is
    // unknown, or the entries have the wrong type. None of them counts as an error.
    for (auto nothing : {R"([{"productId": "APP.gems20"}])", R"([{"productId": "APP.gems999", "transactionId": "a"}])",
                         R"([{"productId": "other.gems20", "transactionId": "z"}])", "[1, null, {}]", "null", "{}"})
        EXPECT_EQ(restore(nothing), "You have all your purchases already.") << nothing;
    EXPECT_TRUE(SaveData::gameData().isTransactionRecordExist("a")) << "recorded, though it grants nothing";
    // Both texts are well-formed JSON and still refused, one for 2 MiB of spaces, the other for
    // brackets nested 100,000 deep.
    const std::string overlong = "[]" + std::string(2 << 20, ' ');
    const std::string nested = std::string(100'000, '[') + std::string(100'000, ']');
    for (auto wrong : {"", "no JSON", overlong.c_str(), nested.c_str()})
        EXPECT_TRUE(restore(wrong).starts_with("Your purchases can't be checked")) << wrong;
    // An id of 5000 letters costs its own entry and not the whole list, so the answer is not an
    // error.
    const std::string hugeId = R"([{"productId": "APP.gems20", "transactionId": ")" + std::string(5000, 'x') + "\"}]";
    EXPECT_EQ(restore(hugeId), "You have all your purchases already.");
    EXPECT_EQ(OtherData::gems(), 35);
    EXPECT_EQ(
        restore(
            R"([{"productId": "APP.gems20", "transactionId": "b"}, {"productId": "APP.gems20", "transactionId": "b"}])"),
        "Your purchases are back!");
    SaveData::forget();
    EXPECT_EQ(OtherData::gems(), 55) << "the same transaction twice";

    // A set drops equal times, so two entries mean that the two purchases were granted in
    // different frames.
    std::set<double> frames;
    GUIManager::gemPackBoughtEvent.add([&](int) { frames.insert(Time::real()); });
    restore(
        R"([{"productId": "APP.gems20", "transactionId": "c"}, {"productId": "APP.gems20", "transactionId": "d"}])");
    EXPECT_EQ(frames.size(), 2u) << "a long list must not freeze the game";

    // The list of records is full now, so "e" is refused. The gems stay at 55 + 20 + 20 = 95.
    SaveData::gameData().transactionRecords.resize(2000);
    EXPECT_TRUE(restore(R"([{"productId": "APP.gems20", "transactionId": "e"}])").starts_with("Your purchases can't"));
    EXPECT_EQ(OtherData::gems(), 95) << "the save must stay small enough to be written";
}

TEST_F(Packs, AreCheaperDuringAnOffer) {
    play.wait(1).tap("gemGeneral").wait(1);
    auto price = [] { return find("gems35")->getBelow<Button>()->object().child("price")->get<Text>()->words; };
    EXPECT_EQ(price(), "RM 7.90");
    EXPECT_FALSE(find("saved"));
    play.tap("Close").wait(1);
    NewsManager::discountGem = true;
    find<NewsManager>()->object().setActive(false);  // or it would end the offer
    buy("gems35");
    EXPECT_EQ(price(), "RM 4.90");
    // From 7.90 to 4.90 is 3.00 less, 37.97 percent, rounded to 38.
    EXPECT_EQ(play.words("gems35/full/saved"), "-38%");
    EXPECT_EQ(OtherData::gems(), 35);
}
