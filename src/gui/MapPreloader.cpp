#include "gui/MapPreloader.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/CommonWindowEvent.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/Utils.h"
#include "platform/display/Stage.h"
#include "platform/skeleton/Armature.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

const std::vector<std::string> AVAILABLE_BOOSTS = {"boost_color_remove",
                                                   "boost_destroy_all_bombs",
                                                   "boost_extra_bomb_moves",
                                                   "boost_fiveobjects_remove",
                                                   "boost_oneobject_remove",
                                                   "boost_row",
                                                   "boost_shuffle",
                                                   "boost_swapper",
                                                   "boost_column"};

constexpr double pictureSize = 333;
constexpr double belowPicture = 165;
constexpr double outTime = 1.8;
constexpr double noInternetSpeed = 2;

PerRun<Weak<MapPreloader>> asking;

int commonTip()
{
    std::vector<int> tips = {1, 2, 3, 4, 5, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18};
    if (UserData* user = Game::getUser(); user && user->getLevel() > 10)
        tips.insert(tips.end(), {19, 20, 21, 22});
    return Utils::getRandom(tips);
}

}

Ref<MapPreloader> MapPreloader::ofCommon(Callback<> onCovered)
{
    std::string tip = std::to_string(commonTip());
    return make<MapPreloader>("img/loader_images/" + tip + ".png", $("loader_text_" + tip),
                              std::move(onCovered));
}

Ref<MapPreloader> MapPreloader::ofLevel(Callback<> onCovered)
{
    std::string boost = Utils::getRandom(AVAILABLE_BOOSTS);
    return make<MapPreloader>("img/loader_images/" + boost + ".png", $("tut_" + boost), std::move(onCovered));
}

Ref<MapPreloader> MapPreloader::ofPVP(Callback<> onCovered)
{
    std::string tip = std::to_string(MathExt::getRandom(1, 10));
    return make<MapPreloader>("img/loader_images/icon_pvp_help_" + tip + ".png", $("pvp_loader_text_" + tip),
                              std::move(onCovered));
}

Ref<MapPreloader> MapPreloader::onNoInternet(Callback<> onCovered)
{
    Ref<MapPreloader> curtain =
        make<MapPreloader>("img/loader_images/wifi.png", Settings::getNoInternetText(), std::move(onCovered));
    *asking = curtain.get();
    curtain->speed = noInternetSpeed;
    curtain->content->getArmature()->animation().setTimeScale(noInternetSpeed);
    return curtain;
}

void MapPreloader::addBelowQuestion(DisplayObject& object)
{
    Stage& stage = *Game::getStage();
    stage.addChildAt(object, asking->alive() ? stage.getChildIndex(asking->get()) : stage.numChildren());
}

MapPreloader* MapPreloader::getInstance()
{
    const Stage* stage = Game::getStage();
    for (int i = stage ? stage->numChildren() - 1 : -1; i >= 0; --i)
        if (auto* curtain = dynamic_cast<MapPreloader*>(stage->getChildAt(i)))
            return curtain;
    return nullptr;
}

MapPreloader::MapPreloader(std::string image, std::string text, Callback<> onCovered)
    : image(std::move(image)), text(std::move(text)), onCompleteAnimation(std::move(onCovered))
{
}

void MapPreloader::onMade()
{
    Clip::onMade();
    shadow = addChild($clip("preloader_shadow"));
    tween(shadow, 0.3).alpha(0, 1).start();
    content = addChild($animNoCache("map_preloader_anim", 1, "in",
                                    Callback(this, [this] { fireOnce(onCompleteAnimation); })));
    loaderText = addChild($clip("loader_text"));
    ClipText& tip = loaderText->need<ClipText>("text");
    tip.setAutoScale(true);
    tip.setText(text);
    tween(loaderText, 0.3).alpha(0, 1).start();

    lock = Game::touchLock();
    Stage* stage = Game::getStage();
    addBelowQuestion(*this);
    Game::getSoundController()->playSoundMapLoaderShow();
    content->replaceSlot("mnstr", Item::loadIcon(image, pictureSize));
    EventController::addEventListener(stage, Stage::RESIZE, Callback(this, &MapPreloader::onResize));
    onResize();
}

void MapPreloader::onResize()
{
    double width = Game::getStage()->stageWidth(), height = Game::getStage()->stageHeight();
    double scale = std::max(width / 1000, height / 650);
    moveTo({width / 2, height / 2});
    content->setScale(scale);
    shadow->setWidth(width);
    shadow->setHeight(height);
    // The picture covers the stage, the tip must fit below it.
    double textWidth = loaderText->getBounds(loaderText.get()).width;
    loaderText->setScale(std::min(height / 650, width * 0.96 / std::max(textWidth, 1.0)));
    loaderText->moveTo({0, height / 2});
    if (loadBtn)
        loadBtn->moveTo({-loadBtn->width() / 2, belowPicture * height / 650});
}

void MapPreloader::setCovering(bool value)
{
    setVisible(value);
    if (!value)
        lock.release();
    else if (!lock.isHeld())
        lock = Game::touchLock();
}

void MapPreloader::out(Callback<> onComplete)
{
    setTouchable(false);
    content->gotoAndPlay("out", 1);
    for (const Ref<Clip>& fading : {shadow, loaderText})
        tween(fading, 1.5 / speed).delay(1.1).alpha(0).start();
    Game::getSoundController()->playSoundMapLoaderHide();
    after(outTime / speed, Callback(this, [this, onComplete] { onOut(onComplete); }));
}

void MapPreloader::onOut(const Callback<>& onComplete)
{
    Ref<MapPreloader> keep(this);
    Callback<> tellOwner = onComplete;
    lock.release();
    removeFromParent(true);
    tellOwner();
    CommonWindow::checkQueue();
    WindowContainer* windows = Game::getMainContainer()->getWindowContainer();
    if (windows && windows->isEmpty() && CommonWindow::queueLength() == 0)
        Game::getInstance()->dispatchEvent(CommonWindowEvent(CommonWindowEvent::HIDE_ALL));
}

void MapPreloader::showReloadBtn(const std::string& reason, Callback<> onConnect)
{
    loaderText->need<ClipText>("text").setText(reason);
    if (!loadBtn) {
        loadBtn = CommonButton::text(Settings::getNoInternetBtnText(), CommonButtonType::GREEN,
                                     Callback([onConnect] { onConnect(); }));
        loadBtn->setScale(0.75);
        loadBtn->setWidth(300);
        loadBtn->alignContentByWidth();
        onResize();
    }
    addChild(loadBtn);
}

void MapPreloader::showLoader()
{
    if (loadBtn)
        loadBtn->setVisible(false);
    if (!loader)
        loader = $anim("loader");
    if (loader)
        addChild(loader);
}

void MapPreloader::hideLoader()
{
    if (loadBtn)
        loadBtn->setVisible(true);
    if (Ref<ClipAnim> over = std::exchange(loader, nullptr))
        over->removeFromParent(true);
}

void MapPreloader::dispose()
{
    Clip::dispose();
    lock.release();
}

}
