#include "tests/tour/TourKit.h"

#include "customDisplayObjects/ClipCommon.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/gameObjects/GameObject.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "platform/display/Overlay.h"
#include "platform/display/Stage.h"
#include "resources/MissingArt.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "staticData/items/Items.h"
#include "tests/kit/RealTime.h"
#include "tests/kit/Screenshot.h"
#include "tests/kit/Sight.h"
#include "userData/items/UserItems.h"

#include <gmock/gmock.h>

namespace quenbrook {

TourKit::~TourKit()
{
    EXPECT_THAT(MissingArt::lines(), testing::IsEmpty());
}

void TourKit::enter(const Device& used)
{
    device = used;
    facts.isHeadless = false;
    facts.language = device.language;
    facts.windowWidth = device.width;
    facts.windowHeight = device.height;
    facts.isPhoneSet = std::string_view(device.name) == "phone" || device.width < device.height;
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded() && Game::getMainContainer()->getAreaContainer(); }));
    wait(1);
    picture("start");
    // Who is logged in to a network gets in at once.
    if (!Social::isLogged())
        tap($("play"));
    wait(3);
}

void TourKit::wait(double seconds)
{
    for (; seconds > 0; seconds -= 0.05) {
        step(0.05);
        RealTime::awaitReplies();
    }
}

bool TourKit::waitUntil(const std::function<bool()>& condition, double seconds)
{
    for (; seconds > 0 && !condition(); seconds -= 0.25)
        wait(0.25);
    return condition();
}

void TourKit::tap(const std::string& memberOrText)
{
    const DisplayObject* found = topWindow() ? topWindow()->getContent().find(memberOrText) : nullptr;
    if (!found)
        found = findText(*Game::getStage(), memberOrText);
    ASSERT_TRUE(found) << "nothing says " << memberOrText;
    tap(*found);
}

void TourKit::tap(const DisplayObject& object)
{
    const Point place = Fingers::middleOf(object);
    const DisplayObject* hit = Game::getStage()->hitTest(place);
    EXPECT_TRUE(reaches(hit, object)) << "a finger on " << describe(&object) << " touches " << describe(hit);
    touch(place);
    wait(1.5);
}

void TourKit::waitForPictures()
{
    const std::function<bool(const DisplayObject&)> isLoading = [&](const DisplayObject& object) {
        if (auto* picture = dynamic_cast<const ClipLoader*>(&object))
            return picture->getContent() && picture->getContent()->numChildren() == 0;
        auto* container = dynamic_cast<const DisplayObjectContainer*>(&object);
        for (int i = 0; container && i < container->numChildren(); ++i)
            if (isLoading(*container->getChildAt(i)))
                return true;
        return false;
    };
    EXPECT_TRUE(waitUntil([&] { return !isLoading(topWindow()->getContent()); }, 60));
}

void TourKit::touch(Point place)
{
    fingers.press(place);
    step();
    fingers.release();
    step();
}

std::vector<const ClipCommon*> TourKit::buttons()
{
    std::vector<const ClipCommon*> found;
    const auto collect = [&found](const auto& self, const DisplayObject& object) -> void {
        if (!object.visible() || !object.touchable())
            return;
        if (auto* clip = dynamic_cast<const ClipCommon*>(&object); clip && clip->getOnClickCallback())
            found.push_back(clip);
        if (auto* container = dynamic_cast<const DisplayObjectContainer*>(&object))
            for (int i = 0; i < container->numChildren(); ++i)
                self(self, *container->getChildAt(i));
    };
    collect(collect, *Game::getStage());
    std::erase_if(found, [](const ClipCommon* button) {
        return !reaches(Game::getStage()->hitTest(Fingers::middleOf(*button)), *button);
    });
    return found;
}

std::vector<Ref<OverlayButton>> TourKit::answers()
{
    std::vector<Ref<OverlayButton>> found;
    const std::function<void(DisplayObjectContainer&)> search = [&](DisplayObjectContainer& container) {
        for (int i = 0; i < container.numChildren(); ++i) {
            DisplayObject* child = container.getChildAt(i);
            if (auto* button = dynamic_cast<OverlayButton*>(child))
                found.emplace_back(button);
            else if (auto* inner = dynamic_cast<DisplayObjectContainer*>(child))
                search(*inner);
        }
    };
    search(Overlay::current());
    return found;
}

void TourKit::touchPanel(Point place)
{
    runtime->nativeStage().press(1, place);
    runtime->nativeStage().lift(1, place);
    wait(0.1);
}

void TourKit::changeRecord(const std::function<void(const Value& user)>& change)
{
    server::Store store(settings.data);
    const int64_t player = std::stoll(Game::getUser()->getUid());
    const Value record = store.loadPlayer(player);
    change(record["user"]);
    store.savePlayer(player, record);
}

bool TourKit::playMove()
{
    GameContainer* screen = Game::getMainContainer()->getGameContainer();
    if (!screen || !Game::getStage()->touchable() || screen->getController()->isFinished() ||
        screen->getController()->getCanvas()->isLocked())
        return false;
    std::optional<SensiblePlayer::Swap> move = player.choose(*screen->getController());
    if (!move)
        return false;
    fingers.press(*move->first);
    step();
    fingers.moveTo(Fingers::middleOf(*move->second));
    step();
    fingers.release();
    return true;
}

void TourKit::playLevel()
{
    for (int turn = 0; turn < 60; ++turn) {
        GameContainer* screen = Game::getMainContainer()->getGameContainer();
        if (!screen || screen->getController()->isFinished())
            return;
        wait(0.3);
        if (playMove())
            wait(1);
    }
}

void TourKit::closeWindow()
{
    if (CommonWindow* window = topWindow(); window && Game::getStage()->touchable())
        window->hide();
}

void TourKit::closeWindows()
{
    for (int turn = 0; turn < 40; ++turn) {
        closeWindow();
        wait(0.3);
    }
}

void TourKit::expectTrueCounts()
{
    Value held;
    Queries::getUserDataRaw(Callback([&held](const Value& reply) { held = reply["user"]["items"]; }));
    ASSERT_TRUE(waitUntil([&held] { return held.isPresent(); }, 20));
    for (const auto& [id, count] : held.entries()) {
        // Of free tools it tells when the next one is due.
        const Item* item = Game::getStaticData()->getItems()->getById(Value(id).toInt());
        if (id.starts_with('p') || (item && item->getResetTime() > 0))
            continue;
        EXPECT_EQ(item ? Game::getUser()->getItems()->getCount(item, true) : 0, count.toInt())
            << "of item " << id;
    }
}

void TourKit::expectOnlyTheScreens()
{
    const Stage& stage = *Game::getStage();
    for (int i = 0; i < stage.numChildren(); ++i)
        EXPECT_EQ(stage.getChildAt(i), Game::getMainContainer())
            << describe(stage.getChildAt(i)) << " is left";
}

void TourKit::picture(const std::string& what)
{
    saveScreenshot(std::string("tour-") + device.name + "-" + what);
    EXPECT_THAT(cutTexts(*Game::getStage()), testing::IsEmpty()) << "at " << what;
}

}
