#include "controllers/BuffsController.h"
#include "gui/components/CommonWindow.h"
#include "localization/Localization.h"
#include "staticData/items/Items.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

class Charms : public WindowTest {
protected:
    static Item& item(int id) { return *Game::getStaticData()->getItems()->getById(id); }
    static bool sees(const std::string& text) { return findText(*topWindow(), text) != nullptr; }
    void open(const std::string& type)
    {
        Game::getBuffsController()->showWindow(type);
        play(2);
    }
    static Value buff(int id, int seconds)
    {
        return Value::record({{item(id).getType(), Value::record({{"it", id}, {"tm", NOW + seconds}})}});
    }
};

TEST_F(Charms, AreUsedOrBoughtByKind)
{
    patch({{"items", bag({{coins, 1500}, {&item(162), 1}})}});
    open("money2_bonus");
    picture("charms");
    touch(Fingers::middleOf(*findText(*topWindow(), "3000")));
    EXPECT_THAT(sent("itembuyuse"), IsEmpty()) << "too dear";
    answer("itemuse", Value::record({{"error", "no"}}));
    tap("Use");
    EXPECT_TRUE(topWindow()) << "refused";
    answer("itemuse", Value::record());
    tap("Use");
    EXPECT_FALSE(topWindow());
    open("money2_bonus");
    tap("1000");
    ASSERT_THAT(sent("itembuyuse"), SizeIs(1));
    EXPECT_EQ(sent("itembuyuse")[0]["itemid"], "161");
    checkClosing([] { Game::getBuffsController()->showWindow("no kind at all"); });
}

TEST_F(Charms, AskBeforeASecondOneOfAKind)
{
    patch({{"items", bag({{&item(151), 2}})}, {"buff", buff(152, 5)}});
    open("energy_recovery_rate");
    picture("charm-at-work");
    tap("Use");
    picture("charm-question");
    tap("No");
    EXPECT_THAT(sent("itemuse"), IsEmpty());
    play(4);
    picture("charm-over");
    EXPECT_TRUE(sees($("buff_default_desc")));
    tap("Use");
    EXPECT_THAT(sent("itemuse"), SizeIs(1));
}

}
}
