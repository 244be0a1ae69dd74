#pragma once

#include "platform/controls/Control.h"
#include "platform/controls/TextureCache.h"

namespace quenbrook {

// Shows a picture that is loaded at run time. Exactly one event follows each source, never inside the call
// that set it; a new source or the end of the loader silences the old one.
class ImageLoader : public Control {
public:
    static constexpr auto COMPLETE = LoadedPicture::COMPLETE;
    static constexpr auto IO_ERROR = LoadedPicture::IO_ERROR;
    static constexpr auto SECURITY_ERROR = LoadedPicture::SECURITY_ERROR;

    // A web address or a file of the application's art. It is applied with the next layout, or at once by
    // `validate`. The picture becomes child 0 and gives the loader its size.
    void setSource(std::string address);
    void setSource(Ref<Texture> texture);
    void setTextureCache(Ref<TextureCache> value) { cache = std::move(value); }

    void dispose() override;

protected:
    void draw() override;

private:
    void clear();
    void onPictureEvent(Event& event);
    void show();

    std::string address;
    Ref<Texture> texture;
    Ref<TextureCache> cache;
    TextureCache::Use picture;
    // Of the source that may still report.
    int number = 0;
};

}
