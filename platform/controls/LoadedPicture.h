#pragma once

#include "platform/base/EventDispatcher.h"
#include "platform/display/Texture.h"

#include <optional>

namespace quenbrook {

struct AssetFile;
struct Picture;

// A picture on its way from a web address or a file of the application, then its texture. It tells once how
// that ended, on a later turn of the loop.
class LoadedPicture : public EventDispatcher {
public:
    static constexpr auto COMPLETE = "complete";
    static constexpr auto IO_ERROR = "ioError";
    static constexpr auto SECURITY_ERROR = "securityError";

    explicit LoadedPicture(std::string address) : address(std::move(address)) {}

    const std::string address;
    // None while it loads and when it failed.
    const Ref<Texture>& texture() const { return loaded; }
    bool hasFailed() const { return failed; }

protected:
    void onMade() override;

private:
    void loadFile();
    void loadWebAddress();
    void onFile(const std::string& path, AssetFile& file);
    void onPicture(std::optional<Picture>& picture);
    void show(Pixels pixels, double scale, std::function<Pixels()> again = {});
    void fail(const char* type);

    Ref<Texture> loaded;
    bool failed = false;
};

}
