#include "gui/windows/community/OrderWindow.h"

#include "localization/Localization.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

class OrderWindows : public WindowTest {
protected:
    static bool sees(const std::string& text) { return findText(*topWindow(), text) != nullptr; }

    // A community's record, in which the player has a role.
    static Value community(const char* id, std::initializer_list<ValueEntry> keys, int myRole = 0)
    {
        Value data = Value::record({{"nm", "The Early Buns"},
                                    {"dsc", "Up before the sun"},
                                    {"img", "1:5:4:2"},
                                    {"lng", "en"},
                                    {"tp", 1},
                                    {"lvl", 10},
                                    {"p:801", 2}});
        for (const ValueEntry& entry : keys)
            data.set(entry.key, entry.value);
        if (myRole != 0)
            data.set("p:" + Game::getUser()->getUid(), myRole);
        const Value rosie = Value::record({{"uid", "801"}, {"fn", "Rosie"}, {"ln", "Crumpet"}, {"level", 27}});
        return Value::record({{"id", id}, {"data", data}, {"users", Value::record({{"801", rosie}})}});
    }
    static Value joined(int role)
    {
        const Value mine = Value::record({{"id", "12"}, {"tm", 100}});
        return Value::record({{"user", Value::record({{"cmmnt", mine}})},
                              {"global", Value::record({{"cmmnt", community("12", {}, role)}})}});
    }
    static void tell(const Value& reply)
    {
        Game::getUser()->changeUserDataFromServer(reply);
        Game::getUser()->updateGlobal(reply["global"]);
    }
};

TEST_F(OrderWindows, OpensWhereThePlayerIsWanted)
{
    OrderWindow::of();
    play(2);
    picture("guild-none");
    tap("btn_bookmark_3");
    EXPECT_TRUE(sees($("chat_room_first_message")));
    tap($("got_it"));
    closeWindows();

    tell(joined(1));
    OrderWindow::of();
    play(2);
    picture("guild-mine");
    checkClosing([] { OrderWindow::of(); });
}

}
}
