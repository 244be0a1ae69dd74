/*
 * Starts loading as soon as the object is made, by a worker for files or by HTTP and the decoder
 * for web addresses. Both ways end in show() or fail(), which store the outcome before they
 * dispatch, so listeners can already read texture() or hasFailed().
 */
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
    // An address that still has a scheme here is refused even if a path was found for it. The
    // failure waits for a later turn, so that whoever makes the object can add listeners first.
    if (!path || address.find("://") != std::string::npos)
        return Turns::later(Callback(this, [this] { fail(SECURITY_ERROR); }));
    // The reading part holds its own copy of the path and doesn't touch this object.
    Workers::run<AssetFile>([path = *path] { return AssetFile::readPicture(path, 1, false); },
                            Callback(this, [this, path = *path](AssetFile& file) { onFile(path, file); }));
}

void LoadedPicture::onFile(const std::string& path, AssetFile& file)
{
    if (file.pixels.isEmpty())
        return fail(IO_ERROR);
    // Read anew after a lost context, it needn't be kept in memory beside the graphics processor's.
    show(std::move(file.pixels), file.scale,
         [path] { return AssetFile::readPicture(path, 1, false).pixels; });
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
    // Unlike a file, this picture is passed on without a function that reads it again.
    picture ? show(std::move(picture->pixels), picture->scale) : fail(IO_ERROR);
}

void LoadedPicture::show(Pixels pixels, double scale, std::function<Pixels()> again)
{
    loaded = Texture::fromPixels(std::move(pixels), scale, std::move(again));
    dispatchEventWith(COMPLETE);
}

void LoadedPicture::fail(const char* type)
{
    failed = true;
    dispatchEventWith(type);
}

}
