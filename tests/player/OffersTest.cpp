/*
 * Checks timed offers as replies describe them: gains in a count, when a reward may be taken, and
 * which map an offer belongs to. A helper patches the fields of one offer and returns the player's
 * own object, so later replies show through references taken earlier.
 */
#include "tests/player/PlayerTest.h"
#include "userData/maps/UserMap.h"
#include "userData/offers/UserOfferAlchemy.h"
#include "userData/offers/UserOfferDigger.h"
#include "userData/offers/UserOfferGems.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOfferStars.h"
#include "userData/offers/UserOffers.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

class Offers : public PlayerTest {
protected:
    // What a reply tells of an offer that ends in an hour.
    template <typename Offer>
    static Offer& tell(int id, const char* type, const std::vector<ValueEntry>& fields)
    {
        // The id ends each key, after any number in the field itself: rwrd:1 of offer 1600 becomes
        // rwrd:1:1600.
        const std::string end = ":" + std::to_string(id);
        Value offers = Value::record({{"id" + end, 1}, {"type" + end, type}, {"tm" + end, NOW + 3600}});
        for (const auto& [field, value] : fields)
            offers.set(field + end, value);
        patch({{"level", 20}, {"action", offers}});
        return *player().getOffers()->get<Offer>(type);
    }
};

TEST_F(Offers, TellOnlyWhatIsNew)
{
    struct Step {
        int told, gain;
    };
    // The first count is no gain, and a gain that nobody saw gives way to the next one.
    for (auto [told, gain] : {Step{5, 0}, {8, 3}, {10, 2}, {10, 2}, {4, 0}, {9, 5}}) {
        const auto& gems = tell<UserOfferGems>(1800, "gm", {{"gmh", told}, {"gmn", 10}, {"rwrd", "1:5"}});
        EXPECT_EQ(gems.getGemsHave(), told);
        EXPECT_EQ(gems.getDelta(), gain);
        EXPECT_EQ(gems.canGetReward(), told == 10);
        EXPECT_EQ(gems.getTimeLeft(), told == 10 ? 0x7FFFFFFF : 3600) << "it waits for its player";
    }
}

TEST_F(Offers, ThePotTakesWhatThePlayerOwns)
{
    const Item* flask = items().getById(522);
    auto& pot = tell<UserOfferAlchemy>(1200, "al", {{"it", 522}, {"itn", 3}, {"ilvl", 3}, {"rwrd", "1:5"}});
    EXPECT_EQ(pot.getItemsOnLevelPhenom(), 3) << "as on any level";
    // Only ilvl is sent, so the item, its needed count and the reward stay from the first telling.
    tell<UserOfferAlchemy>(1200, "al", {{"ilvl", 4}});
    EXPECT_EQ(pot.getItemsOnLevelPhenom(), 3);
    own(flask, 2);
    EXPECT_FALSE(pot.canGetReward());
    own(flask, 3);
    EXPECT_TRUE(pot.canGetReward());
    // The three flasks are still there, but an offer with an empty reward has nothing to give.
    tell<UserOfferAlchemy>(1200, "al", {{"rwrd", ""}});
    EXPECT_FALSE(pot.canGetReward());
}

TEST_F(Offers, ThreeChestsStandOnTheWayOfTheStars)
{
    const auto& few = tell<UserOfferStars>(1600, "st", {{"sn", 5}, {"sh", 5}, {"rwrd:1", "1:5"}});
    EXPECT_TRUE(few.canGetReward());
    // The chests are numbered from 0, so 2 is the last. The number rises at 1 and 3 stars, the
    // thirds of five cut down to whole stars.
    const int chests[] = {0, 1, 1, 2, 2, 2};
    for (int stars = 0; stars <= 5; ++stars)
        EXPECT_EQ(few.getChestByScore(stars), chests[stars]) << stars;
    const auto& hunt = tell<UserOfferDigger>(1304, "dg", {{"wh", 3}, {"wn", 3}, {"rwrd:1", ""}});
    EXPECT_FALSE(hunt.canGetReward()) << "three empty chests";
    EXPECT_EQ(hunt.getPersId(), 1);
}

TEST_F(Offers, ASeriesBelongsToItsPlace)
{
    const auto& series = tell<UserOfferLevels>(600, "sm", {{"max_lid", 4}, {"cur_lid", 2}, {"mapid", 1}});
    // This key comes without the offer's id, type and end, so the level doesn't change.
    patch({{"action", Value::record({{"cur_lid:600", 5}})}});
    EXPECT_EQ(series.getCurrentLevel(), 2) << "the reply didn't speak of it";
    // Both series name map 1, and the lookup still finds 600.
    tell<UserOfferLevels>(601, "sm", {{"mapid", 1}});
    EXPECT_EQ(player().getOffers()->getOfferByMap(*series.getUserMap()->getMap()), &series);
    // Level 5 lies past the max_lid of 4, kept from the first telling, so the series is done.
    tell<UserOfferLevels>(600, "sm", {{"cur_lid", 5}});
    EXPECT_TRUE(series.canGetReward());
}

}
}
