#pragma once

#include "platform/controls/LoadedPicture.h"

#include <map>
#include <vector>

namespace quenbrook {

// Shares pictures by address. Those on display stay whatever their number is; of the others it keeps the
// last few.
class TextureCache : public Disposable {
public:
    explicit TextureCache(int mostIdle) : mostIdle(mostIdle) {}

    // Loaded, on display or not.
    bool hasTexture(std::string_view address) const;

    // A picture in use. Without a cache it goes with the last of its users.
    class Use {
    public:
        Use() = default;
        Use(std::string address, TextureCache* cache);
        Use(Use&&) = default;
        Use& operator=(Use&& other) noexcept;
        ~Use() { end(); }

        LoadedPicture* get() const { return picture.get(); }
        LoadedPicture* operator->() const { return picture.get(); }
        explicit operator bool() const { return bool(picture); }

    private:
        void end();

        Ref<LoadedPicture> picture;
        Ref<TextureCache> cache;
    };

private:
    struct Entry {
        Ref<LoadedPicture> picture;
        int users = 0;
    };

    Ref<LoadedPicture> take(const std::string& address);
    void giveBack(const LoadedPicture& picture);

    int mostIdle;
    std::map<std::string, Entry, std::less<>> entries;
    // The longest idle first.
    std::vector<std::string> idle;
};

}
