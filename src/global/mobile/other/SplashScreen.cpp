/*
 * Covers the stage with a coloured quad and a centred picture, which arrange lays out when the
 * screen is made, at each resize and once the picture has loaded. On Android the picture outlives
 * the screen in savedPicture, and the next screen takes it over with its content.
 */
#include "global/mobile/other/SplashScreen.h"

#include "core/buildSettings/BuildFlags.h"
#include "global/logs/Log.h"
#include "platform/base/Run.h"
#include "platform/display/Image.h"
#include "platform/runtime/Runtime.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr auto SPLASH = "swf/SplashScreen.png";
constexpr int BACK_COLOR = 0x4DBAD1;

// Androids lose their textures: the next one must show at once.
PerRun<Ref<OverlayPicture>> savedPicture;

}

void SplashScreen::onMade()
{
    Sprite::onMade();
    back = addChild(make<Quad>(10, 10, BACK_COLOR));
    picture = addChild(*savedPicture ? *savedPicture : make<OverlayPicture>());
    if (BUILD_ANDROID)
        *savedPicture = picture;
    NativeStage& stage = Runtime::current().nativeStage();
    stage.addEventListener(NativeStage::RESIZE, Callback(this, &SplashScreen::arrange));
    arrange();
    if (picture->content())
        return;
    // Set before load, so that the end of loading can't be missed.
    picture->once(OverlayPicture::COMPLETE, Callback(this, &SplashScreen::arrange));
    const FileContent file = Runtime::current().files().application().read(SPLASH);
    if (file.isPresent())
        picture->load(file.bytes);
    else
        log("Error load SplashScreen");
}

// The picture may be needed again.
void SplashScreen::dispose()
{
    // On Android the picture is taken off undisposed, because savedPicture still holds it for the
    // next screen.
    if (!isDisposed())
        picture->removeFromParent(!BUILD_ANDROID);
    Sprite::dispose();
}

void SplashScreen::arrange()
{
    const NativeStage& stage = Runtime::current().nativeStage();
    const double width = stage.width(), height = stage.height();
    // Starting at -0.2 with a length of 1.2, the quad ends exactly at the right and bottom edges.
    back->moveTo({-0.2 * width, -0.2 * height});
    back->setWidth(1.2 * width);
    back->setHeight(1.2 * height);
    if (!picture->content())
        return;
    picture->setScale(1);
    // The width has to be read at scale 1, hence the reset above. A picture 1000 wide on a 1920 x
    // 1080 stage gets 1.08 and stands at x = 420.
    picture->setScale(std::min(width, height) / picture->width());
    picture->moveTo({(width - picture->width()) / 2, (height - picture->height()) / 2});
}

}
