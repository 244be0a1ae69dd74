/*
 * Counts the users of each picture by its address. A Use takes the picture when it is made and
 * gives it back when it ends; one without users waits in the idle list until newer ones push it
 * out.
 */
#include "platform/controls/TextureCache.h"

namespace quenbrook {

TextureCache::Use::Use(std::string address, TextureCache* cache)
    : picture(cache ? cache->take(address) : make<LoadedPicture>(std::move(address))), cache(cache)
{
}

TextureCache::Use& TextureCache::Use::operator=(Use&& other) noexcept
{
    end();
    picture = std::move(other.picture);
    cache = std::move(other.cache);
    return *this;
}

void TextureCache::Use::end()
{
    // Both members are emptied first, so ending twice gives back once.
    Ref<LoadedPicture> ended = std::exchange(picture, nullptr);
    if (Ref<TextureCache> from = std::exchange(cache, nullptr); from && ended)
        from->giveBack(*ended);
}

bool TextureCache::hasTexture(std::string_view address) const
{
    auto found = entries.find(address);
    return found != entries.end() && found->second.picture->texture();
}

Ref<LoadedPicture> TextureCache::take(const std::string& address)
{
    Entry& entry = entries[address];
    // The new entry counts from zero; giveBack ignores users of the failed picture.
    if (!entry.picture || entry.picture->hasFailed())
        entry = {make<LoadedPicture>(address)};
    ++entry.users;
    std::erase(idle, address);
    return entry.picture;
}

void TextureCache::giveBack(const LoadedPicture& picture)
{
    auto found = entries.find(picture.address);
    // A failed one may have been replaced.
    if (found == entries.end() || found->second.picture != &picture || --found->second.users > 0)
        return;
    if (!picture.texture()) {
        entries.erase(found);
        return;
    }
    // With room for 2, a third one drops the longest idle.
    idle.push_back(picture.address);
    if (static_cast<int>(idle.size()) > mostIdle) {
        entries.erase(idle.front());
        idle.erase(idle.begin());
    }
}

}
