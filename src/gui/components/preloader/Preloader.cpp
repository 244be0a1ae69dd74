#include "gui/components/preloader/Preloader.h"

#include "core/Game.h"
#include "core/Main.h"
#include "core/assets/ResourceLoader.h"
#include "core/assets/ResourceManager.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/ResourcesList.h"
#include "customDisplayObjects/Clip.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "global/controllers/ExternalInterfaceController.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "localization/LOCALES.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/base/Numbers.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Image.h"
#include "platform/display/Stage.h"
#include "resources/EmbedResources.h"
#include "resources/Resources.h"
#include "social/Social.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double BAR_SIZE = 586;
constexpr double designWidth = 1000;
constexpr double designHeight = 650;
constexpr double margin = 10;
// How far the boat reaches to the left of the picture's middle, and where its own middle is.
constexpr double BOAT_LEFT = 330;
constexpr double BOAT_MIDDLE = 134;
// The share of the screen above the progress. The boat above it grows with the screen's height, too.
constexpr double PROGRESS_TOP = 0.86;
// The shares of a high screen above the logo's middle, and above a message.
constexpr double LOGO_HEIGHT = 0.13;
constexpr double MESSAGE_TOP = 0.06;
constexpr Point MESSAGE{70, -256};
constexpr double MESSAGE_WIDTH = 420;
constexpr double BUTTON_BELOW = 272;

struct UpdateTexts {
    std::string_view locale;
    const char* message;
    const char* label;
};

// Shown before the localized texts are there. The first one serves every other locale.
constexpr UpdateTexts updateTexts[] = {
    {LOCALES::EN,
     "Thanks for playing with us! Please update to the latest version to get the best new features.",
     "Update"},
    {LOCALES::RU, "Необходимо обновить игру до последней версии!", "Обновить"},
    {LOCALES::PT,
     "Obrigado por jogar conosco! Atualize para a última versão para obter as melhores novas "
     "funcionalidades.",
     "Atualizar"},
};

const UpdateTexts& updateText()
{
    auto found = std::ranges::find(updateTexts, *Settings::LOCALE, &UpdateTexts::locale);
    return found == std::end(updateTexts) ? updateTexts[0] : *found;
}

}

Preloader::Preloader(DisplayObjectContainer& container, bool needConnectButtons, Callback<> onPreloaderLoad)
    : container(container),
      needConnectButtons(needConnectButtons),
      onPreloaderLoad(std::move(onPreloaderLoad))
{
}

void Preloader::onMade()
{
    Sprite::onMade();
    AssetManager& assets = Resources::getAssetManager();
    bool generateHitMask = assets.isGenerateHitMask();
    assets.setGenerateHitMask(false);
    Game::getResourceManager()->load(make<ResourceLoader>(
        ResourcesList::preloaderList(),
        ResourceLoaderOptions{
            .onLoad = Callback(this, [this, generateHitMask] { onAssetsLoaded(generateHitMask); }),
            .animNames = {"preloader_anim"}}));
    container.addChild(*this);
    EventController::addEventListener(Game::getStage(), Stage::RESIZE, Callback(this, &Preloader::onResize));
}

void Preloader::onAssetsLoaded(bool generateHitMask)
{
    log("Preloader loaded");
    AssetManager& assets = Resources::getAssetManager();
    for (const char* font : {"Taha-Bold", "stroke_digits"})
        EmbedResources::registerBitmapFonts(assets.getXml(font), assets.getTexture(font));
    assets.setGenerateHitMask(generateHitMask);
    draw();
}

void Preloader::draw()
{
    if (ExternalInterfaceController* page = Game::getExternalInterfaceController())
        page->onPreloaderLoad();
    content = $clip("preloader");
    drawBack();
    addChild(content);
    ClipText& message = content->need<ClipText>("text");
    message.setAutoScale(true);
    message.setText("");
    content->need("btn").setVisible(false);
    content->need("googlePlayButton").setVisible(false);
    content->need("progress.bar").setWidth(0);
    onPreloaderLoad();

    // They stand at the edges of the stage, whatever the layout's scale is.
    version = Ref(&content->need<ClipText>("version"));
    version->setText(Main::getVersion());
    uid = Ref(&content->need<ClipText>("uid"));
    uid->setText(BUILD_LOCAL && !BUILD_MOBILE ? "UID: " : "");
    brand = Ref(&content->need("brand"));
    for (DisplayObject* edge : std::initializer_list<DisplayObject*>{version.get(), uid.get(), brand.get()})
        addChild(*edge);
    Mobile::getInstance()->onPreloaderStarted();

    drawLogo();
    onResize();
}

void Preloader::drawBack()
{
    back = addChild(make<Sprite>());
    Ref<Image> picture =
        back->addChild(make<Image>(Resources::getAssetManager().getTexture("preloader_back")));
    picture->alignPivot();
    backAnim = $anim("preloader_anim", {}, "idle");
    if (!backAnim)
        return;
    backAnim->moveTo({-BOAT_MIDDLE, 129});
    back->addChild(backAnim);
}

void Preloader::drawLogo()
{
    bool isRussian = Settings::getLogoLanguage() == LOCALES::RU;
    std::string symbol = "pr_logo_" + Settings::getLogoLanguage();
    const char* animation = "logo_anim";
    Point offset{-12, -9};
    if (isRussian) {
        animation = "logo_anim_rus";
        offset = {-9, -6};
    } else if (BUILD_IOS) {
        symbol += "_ios";
        animation = "logo_anim_ios";
        offset = {3, -13};
    }
    logo = addChild(make<Sprite>());
    Ref<Clip> title = logo->addChild($clip(symbol));
    if (Ref<ClipAnim> shine = $anim(animation)) {
        shine->moveTo(offset);
        logo->addChild(shine);
    }
    connect = title->addChildAt($clip("connect_buttons"), 0);
    connect->setVisible(false);
}

void Preloader::onResize()
{
    if (!content || !stage())
        return;
    double width = stage()->stageWidth(), height = stage()->stageHeight();
    Point centre{double(nearest(width / 2)), double(nearest(height / 2))};
    content->setScale(std::min(height / designHeight, width / designWidth));
    content->moveTo(centre);
    // One unit more: the centre may stand half a unit aside.
    back->setScale(std::max((height + 1) / designHeight, (width + 1) / designWidth));
    // An upright screen shows a part of the picture, the boat, and has room for the logo above that.
    const double beside = std::clamp(BOAT_LEFT - width / 2 / back->scale(), 0.0, BOAT_MIDDLE);
    const bool isHigh = height > 1.5 * width;
    back->moveTo({double(nearest(centre.x + beside * back->scale())), centre.y});
    const Point message =
        isHigh ? Point{-MESSAGE_WIDTH / 2, (height * MESSAGE_TOP - centre.y) / content->scale()} : MESSAGE;
    content->need("text").moveTo(message);
    content->need("btn").moveTo(message + Point{MESSAGE_WIDTH / 2, BUTTON_BELOW});
    content->need("progress").setY((height * PROGRESS_TOP - centre.y) / content->scale());

    double left = margin, right = width - margin;
    if (MobileUtils& phone = *Mobile::getUtils(); phone.isIPhoneXVariant()) {
        left += phone.getIphoneSafeAreaLeft() / phone.getContainerScale();
        right -= phone.getIphoneSafeAreaRight() / phone.getContainerScale();
        if (backAnim) {
            backAnim->setScale(0.9);
            backAnim->moveTo({-144, 134});
        }
    }
    if (logo)
        logo->moveTo(isHigh ? Point{centre.x, height * LOGO_HEIGHT} : Point{right + margin - 250, 168});
    version->moveTo({left, height - version->height()});
    uid->moveTo({right - uid->width(), height - uid->height()});
    brand->moveTo({right - brand->width(), margin});
}

void Preloader::onProgress(int percent)
{
    if (!content)
        return;
    DisplayObject& bar = content->need("progress.bar");
    double reached = std::max(bar.width(), std::min(percent, 100) / 100.0 * BAR_SIZE);
    startIn(progressing, tween(bar, 0.3).width(reached));
}

void Preloader::refreshUid()
{
    if (uid)
        uid->setText("UID: " + Social::krvuid());
}

void Preloader::drawPlayBtns(Callback<> onPlay, Callback<> onConnect)
{
    // Without its pictures there is nothing to press.
    if (!content || !BUILD_MOBILE || Social::isLogged() || Mobile::getGooglePlayGames()->isSigned())
        return onPlay();
    content->need("progress").setVisible(false);
    connect->setVisible(true);
    tween(connect, 1).alpha(0, 1).start();

    Clip& play = connect->need<Clip>("btn_play");
    play.need<ClipText>("text").setShrinkingText($("play"));
    play.setOnClickCallback(Callback(this, [onPlay] { onPlay(); }));

    Clip& network = connect->need<Clip>("btn_connect");
    network.setVisible(needConnectButtons);
    network.need<ClipText>("text").setShrinkingText($("connect"));
    network.setOnClickCallback(Callback(this, [onConnect] { onConnect(); }));
    bool isRussian = *Settings::LOCALE == LOCALES::RU;
    network.need("text").setVisible(!isRussian);
    Ref<Clip> icon = network.addChild($clip(isRussian ? "connect_icon_allsn" : "connect_icon_fb"));
    if (isRussian)
        icon->setScale(0.9);
    else
        icon->setX(-80);
}

void Preloader::onVersionError()
{
    if (!BUILD_MOBILE || !content || content->need("btn").visible())
        return;
    showButton(updateText().label, Callback([] { Game::updateBuild(); }));
    showMessage(updateText().message);
}

void Preloader::showReloadBtn(const std::string& reason, Callback<> onConnect)
{
    if (!content)
        return;
    showButton(Settings::getNoInternetBtnText(), std::move(onConnect));
    showMessage(reason);
}

void Preloader::showButton(const std::string& label, Callback<> onClick)
{
    Clip& button = content->need<Clip>("btn");
    button.setVisible(true);
    button.need<ClipText>("text").setShrinkingText(label);
    button.setOnClickCallback(Callback(this, [onClick] { onClick(); }));
}

// In the place of the logo, with the buttons below it, and of the progress.
void Preloader::showMessage(const std::string& text)
{
    if (logo)
        logo->setVisible(text.empty());
    content->need("progress").setVisible(text.empty() && !(connect && connect->visible()));
    content->need<ClipText>("text").setShrinkingText(text);
}

void Preloader::showLoader()
{
    if (content)
        content->need("btn").setVisible(false);
}

void Preloader::hideLoader()
{
    if (content)
        content->need("btn").setVisible(true);
}

void Preloader::out(Callback<> onComplete)
{
    if (content) {
        content->need("btn").setVisible(false);
        showMessage("");
    }
    onComplete();
}

void Preloader::free()
{
    removeFromParent(true);
    // While it is still being loaded, the next loading screen waits for the same art.
    if (isDrawn())
        Game::getResourceManager()->unload(ResourcesList::preloaderList());
}

}
