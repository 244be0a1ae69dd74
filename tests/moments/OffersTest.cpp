#include "controllers/OffersController.h"
#include "social/Queries.h"
#include "tests/moments/Moments.h"
#include "userData/offers/UserOffer.h"
#include "userData/offers/UserOffers.h"

namespace quenbrook {
namespace {

class MomentsOfOffers : public Moments {
protected:
    static UserOffer* find(int id)
    {
        for (const Ref<UserOffer>& offer : Game::getUser()->getOffers()->getAll())
            if (offer->getId() == id && offer->isComplete())
                return offer.get();
        return nullptr;
    }
    void start(int id)
    {
        if (!find(id))
            Queries::testOffer(id);
        ASSERT_TRUE(waitUntil([id] { return find(id) != nullptr; }, 10));
        wait(2);
        closeWindows();
    }
    void open(int id)
    {
        Game::getOffersController()->onIconClick(*find(id));
        wait(4);
    }
    void closeSlowly()
    {
        for (int i = 0; i < 3; ++i) {
            wait(2.5);
            closeWindow();
        }
    }
};

TEST_F(MomentsOfOffers, Chests)
{
    reachMap();
    start(1);
    disturb("chests");
    open(1);
    tap("prize_2");
    wait(6);
    closeSlowly();
}

TEST_F(MomentsOfOffers, DailyQuests)
{
    reachMap(&finishQuests);
    start(101);
    disturb("daily quests");
    open(101);
    closeSlowly();
}

TEST_F(MomentsOfOffers, Series)
{
    reachMap([](const Value& user) { user["action"].set("id:600", 1).set("cur_lid:600", 6); });
    start(600);
    const auto finish = [](const Value& user) { user["action"].set("cur_lid:600", 6); };
    changeRecord(finish);
    const Value user = Value::record({{"action", Value::record({{"id:600", 1}, {"cur_lid:600", 6}})}});
    Game::getUser()->changeUserDataFromServer(Value::record({{"user", user}}));
    wait(2);
    closeWindows();
    disturb("series");
    open(600);
    tap("prize");
    wait(5);
    closeSlowly();
}

}
}
