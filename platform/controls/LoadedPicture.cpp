#include "platform/controls/LoadedPicture.h"

#include "platform/base/Turns.h"
#include "platform/base/Workers.h"
#include "platform/display/AssetFile.h"
#include "platform/display/PictureDecoder.h"
#include "platform/net/Http.h"
#include "platform/runtime/Files.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

void LoadedPicture::onMade()
{
    EventDispatcher::onMade();
    Files::isWebAddress(address) ? loadWebAddress() : loadFile();
}

void LoadedPicture::loadFile()
{
    std::optional<std::string> path = Runtime::current().files().pathOf(address);
    if (!path || address.find("://") != std::string::npos)
        return Turns::later(Callback(this, [this] { fail(SECURITY_ERROR); }));
    Workers::run<AssetFile>([path = *path] { return AssetFile::readPicture(path, 1, false); },
                            Callback(this, &LoadedPicture::onFile));
}

void LoadedPicture::onFile(AssetFile& file)
{
    file.pixels.isEmpty() ? fail(IO_ERROR) : show(std::move(file.pixels), file.scale);
}

void LoadedPicture::loadWebAddress()
{
    HttpRequest request;
    request.address = address;
    // Avatars and emblems: other players chose them.
    request.isForeign = true;
    request.onComplete = Callback(this, [this](const Bytes& bytes) {
        PictureDecoder::decodeLater(bytes, Callback(this, &LoadedPicture::onPicture));
    });
    request.onError = Callback(this, [this](const HttpFailure& failure) {
        fail(failure.kind == HttpFailure::Kind::Security ? SECURITY_ERROR : IO_ERROR);
    });
    Http::current().send(std::move(request));
}

void LoadedPicture::onPicture(std::optional<Picture>& picture)
{
    picture ? show(std::move(picture->pixels), picture->scale) : fail(IO_ERROR);
}

void LoadedPicture::show(Pixels pixels, double scale)
{
    loaded = Texture::fromPixels(std::move(pixels), scale);
    dispatchEventWith(COMPLETE);
}

void LoadedPicture::fail(const char* type)
{
    failed = true;
    dispatchEventWith(type);
}

}
