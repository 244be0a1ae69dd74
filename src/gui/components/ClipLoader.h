#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/base/Promise.h"
#include "platform/controls/ImageLoader.h"

namespace quenbrook {

class ClipLoader;

struct ClipLoaderOptions {
    // Called once the picture is there, and also when it failed.
    Callback<ClipLoader&> onLoad = {};
    // Shared by the views of one kind.
    Ref<TextureCache> textureCache = {};
    bool autoLoad = true;
};

// Shows a picture that is loaded at run time: a file of the art in its newest version, or a web address.
class ClipLoader : public Clip {
public:
    static Ref<ClipLoader> of(const std::string& imagePath, double scale = 1, ClipLoaderOptions options = {});
    // A clip that takes this much room around its origin until the picture is there.
    static Ref<Clip> ofNeedSize(const std::string& path, double width, double height, double scale = 1,
                                ClipLoaderOptions options = {});

    ClipLoader(std::string imagePath, ClipLoaderOptions options);

    void load();
    // Resolved once it is clear whether there is a picture, also where the callback never comes: a file that
    // can't be had. Windows that show with their picture wait for this.
    Promise<> whenSettled() const { return settled.promise(); }
    // None before loading starts. The picture is its child 0.
    ImageLoader* getContent() const { return loader.get(); }

protected:
    void onMade() override;

private:
    void loadFromWeb();
    void loadFromArt();
    template <typename Source>
    void loadFrom(const Source& source);
    void onLoaded();
    void onFailed(Event& event);

    std::string url;
    ClipLoaderOptions options;
    Ref<ImageLoader> loader;
    Deferred<> settled;
};

}
