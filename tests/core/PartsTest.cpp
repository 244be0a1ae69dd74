/*
 * Checks the loader that fetches symbol libraries over a faked transport and defines their symbols
 * for $class by name. The callbacks given to init and add write a word into told, and heard takes
 * the words out again. There is one loader at a time: init makes it, getInstance hands it out, and
 * free ends it together with its symbols.
 */
#include "partsloader/SWF.h"
#include "partsloader/SWFEvent.h"
#include "platform/data/Amf3.h"
#include "swfParser/Builders.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/FakeTransport.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;

class Parts : public AppTest {
protected:
    Parts() { server = &FakeTransport::install(); }

    static FakeTransport::Answer library(const std::string& name, const std::string& type, double delay = 0)
    {
        Value symbols = Value::list({Value::record({{"libraryName", name}, {"type", type}})});
        return {.body = std::string(textOf(Amf3::encode(symbols))), .delay = delay};
    }
    Callback<> tell(const std::string& what)
    {
        return Callback([this, what] { told.push_back(what); });
    }
    // Taking the words also empties the list, so a check sees only what was told since the one
    // before.
    std::vector<std::string> heard() { return std::exchange(told, {}); }

    FakeTransport* server;
    std::vector<std::string> told;
};

TEST_F(Parts, DefineSymbolsByName)
{
    EXPECT_FALSE($class("gameobject_icon_7").isPresent());
    server->answer("a.swf", library("gameobject_icon_7", "symbol"));
    server->answer("b.swf", library("gameobject_icon_7", "bitmap", 1));
    SWF::init({"http://h/a.swf", "http://h/b.swf"}, tell("all"));
    EXPECT_THROW(SWF::init({}), std::logic_error);
    SWF& loader = *SWF::getInstance();
    // b.swf is still on its way here. The request joins the running one, so two addresses lead to
    // two requests and not three.
    loader.add({"http://h/b.swf"}, tell("b"));
    play(0.5);
    EXPECT_EQ($class("gameobject_icon_7")["type"].toText(), "symbol");
    EXPECT_TRUE(loader.isSWFLoaded({"http://h/a.swf"}));
    EXPECT_TRUE(heard().empty());
    play(1);
    EXPECT_EQ($class("gameobject_icon_7")["type"].toText(), "bitmap") << "the last one holds";
    EXPECT_THAT(heard(), ElementsAre("all", "b"));
    EXPECT_EQ(server->sent.size(), 2u);

    // The file is already there, so the callback runs within add, with no time played in between.
    loader.add({"http://h/a.swf"}, tell("a again"));
    EXPECT_THAT(heard(), ElementsAre("a again"));
    loader.deleteFile("http://h/a.swf");
    EXPECT_FALSE(loader.isSWFLoaded({"http://h/a.swf"}));
    // Deleting a file makes the loader forget it, but its symbols stay defined until free.
    EXPECT_TRUE($class("gameobject_icon_7").isPresent());
    SWF::free();
    EXPECT_FALSE($class("gameobject_icon_7").isPresent());
}

TEST_F(Parts, TryTheNextAddressAfterFiveFailures)
{
    server->answer("second", library("icon", "symbol"));
    SWF::init({});
    SWF& loader = *SWF::getInstance();
    loader.add({"http://first/p.swf", "http://second/p.swf"}, tell("loaded"), tell("failed"));
    play(1);
    // Five tries at the first address and one at the second make 6. The third address, with none
    // to follow it, adds five more for 11.
    EXPECT_EQ(server->sent.size(), 6u);
    EXPECT_THAT(heard(), ElementsAre("loaded"));

    loader.add({"http://third/p.swf"}, {}, tell("failed"));
    play(1);
    EXPECT_EQ(server->sent.size(), 11u);
    // The failure is remembered: this request fails at once, without playing time for new tries.
    loader.add({"http://third/p.swf"}, {}, tell("still failed"));
    EXPECT_THAT(heard(), ElementsAre("failed", "still failed"));
    SWF::free();
}

}
}
