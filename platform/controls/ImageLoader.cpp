#include "platform/controls/ImageLoader.h"

#include "platform/base/Turns.h"
#include "platform/display/Image.h"

namespace quenbrook {

void ImageLoader::setSource(std::string newAddress)
{
    clear();
    address = std::move(newAddress);
    invalidate(DATA);
}

void ImageLoader::setSource(Ref<Texture> newTexture)
{
    clear();
    texture = std::move(newTexture);
    invalidate(DATA);
}

void ImageLoader::dispose()
{
    Ref<ImageLoader> keep(this);
    clear();
    Control::dispose();
}

void ImageLoader::clear()
{
    ++number;
    address.clear();
    texture = nullptr;
    removeChildren(true);
    if (picture)
        for (const char* type : {COMPLETE, IO_ERROR, SECURITY_ERROR})
            picture->removeEventListener(type, Callback(this, &ImageLoader::onPictureEvent));
    picture = {};
}

void ImageLoader::draw()
{
    if (!isInvalid(DATA) || picture || numChildren() > 0)
        return;
    if (!texture && !address.empty()) {
        picture = {address, cache.get()};
        texture = picture->texture();
    }
    if (texture) {
        show();
        // The caller may not hold the loader yet.
        Turns::later(Callback(this, [this, shown = number] {
            if (shown == number)
                dispatchEventWith(COMPLETE);
        }));
    } else if (picture) {
        for (const char* type : {COMPLETE, IO_ERROR, SECURITY_ERROR})
            picture->addEventListener(type, Callback(this, &ImageLoader::onPictureEvent));
    }
}

void ImageLoader::onPictureEvent(Event& event)
{
    texture = picture->texture();
    if (texture)
        show();
    dispatchEventWith(event.type);
}

void ImageLoader::show()
{
    addChildAt(make<Image>(texture), 0);
    setSize(texture->width(), texture->height());
}

}
