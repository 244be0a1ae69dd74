#include "gui/components/ClipLoader.h"

#include "global/Settings.h"
#include "global/logs/Log.h"
#include "otherutils/EventController.h"
#include "otherutils/FBAvatarsHelper.h"
#include "otherutils/FileLoader.h"
#include "platform/display/Quad.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

Ref<ClipLoader> ClipLoader::of(const std::string& imagePath, double scale, ClipLoaderOptions options)
{
    Ref<ClipLoader> view = make<ClipLoader>(imagePath, std::move(options));
    if (scale != 1)
        view->setScale(scale);
    return view;
}

Ref<Clip> ClipLoader::ofNeedSize(const std::string& path, double width, double height, double scale,
                                 ClipLoaderOptions options)
{
    Ref<Clip> clip = make<Clip>();
    Ref<Quad> room = clip->addChild(make<Quad>(width, height));
    room->moveTo({-width / 2, -height / 2});
    room->setAlpha(0);
    auto show = [=, room = room.get(), onLoad = options.onLoad](ClipLoader& view) {
        room->removeFromParent(true);
        view.setPivotX(width / 2);
        view.setPivotY(height / 2);
        view.setScale(scale);
        onLoad(view);
    };
    options.onLoad = Callback(room.get(), show);
    clip->addChild(of(path, 1, std::move(options)));
    return clip;
}

ClipLoader::ClipLoader(std::string imagePath, ClipLoaderOptions options)
    : url(std::move(imagePath)), options(std::move(options))
{
}

void ClipLoader::onMade()
{
    Clip::onMade();
    if (options.autoLoad)
        load();
}

void ClipLoader::load()
{
    if (isDisposed() || loader)
        return;
    loader = addChild(make<ImageLoader>());
    // One that is known already is there a turn before whoever asked for it gives it its size.
    loader->setVisible(false);
    if (Files::isWebAddress(url))
        loadFromWeb();
    else
        loadFromArt();
}

void ClipLoader::loadFromWeb()
{
    if (options.textureCache && options.textureCache->hasTexture(url))
        return loadFrom(url);
    log("[ClipLoader] " + withoutQueries(url));
    auto choose = [this](const Ref<Texture>& texture) {
        if (texture)
            loadFrom(texture);
        else
            loadFrom(url);
    };
    FBAvatarsHelper::loadFlashImage(url).then(Callback(this, choose));
}

void ClipLoader::loadFromArt()
{
    auto choose = [this](const std::string& stored) {
        loadFrom(stored.empty() ? Settings::getResourceUrl(url) : stored);
    };
    FileLoader::loadFile(url).then(Callback(this, choose)).otherwise(Callback(this, [this] {
        settled.resolve();
    }));
}

template <typename Source>
void ClipLoader::loadFrom(const Source& source)
{
    EventController::addEventListener(loader.get(), ImageLoader::COMPLETE,
                                      Callback(this, &ClipLoader::onLoaded));
    for (const char* failure : {ImageLoader::IO_ERROR, ImageLoader::SECURITY_ERROR})
        EventController::addEventListener(loader.get(), failure, Callback(this, &ClipLoader::onFailed));
    loader->setTextureCache(options.textureCache);
    loader->setSource(source);
    loader->validate();
}

void ClipLoader::onLoaded()
{
    log("ClipLoader loaded url : " + withoutQueries(url));
    loader->validate();
    loader->setVisible(true);
    // Whoever makes another picture of it needs it whole.
    options.onLoad(*this);
    tween(loader, 0.25).alpha(0, 1).start();
    settled.resolve();
}

void ClipLoader::onFailed(Event& event)
{
    options.onLoad(*this);
    settled.resolve();
    log("[ClipLoader] " + withoutQueries(url) + " Error: " + event.type);
}

}
