#pragma once

#include "global/logs/Log.h"
#include "platform/base/Ref.h"

#include <algorithm>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

namespace quenbrook {

// Most objects kept; 0 is no limit.
struct CacheLimits {
    int oneType = 0;
    int types = 0;
    int all = 0;
};

// Keeps display objects that left the screen for the next one who needs their type.
template <typename T, typename... CreateArguments>
class ObjectsCacher {
public:
    using Create = std::function<Ref<T>(CreateArguments...)>;
    using Reinit = std::function<void(T&)>;

    explicit ObjectsCacher(Create createFunction, Reinit reinitFunction = {}, CacheLimits limits = {},
                           bool logging = false)
        : create(std::move(createFunction)),
          reinit(std::move(reinitFunction)),
          limits(limits),
          logging(logging)
    {
        if (!create)
            throw std::invalid_argument("createFunction can't be null");
    }

    // The one returned last, or a new one.
    Ref<T> popFromCacheOrCreate(const std::string& type, CreateArguments... arguments)
    {
        auto kept = cache.find(type);
        if (!enabled || kept == cache.end() || kept->second.empty())
            return create(std::forward<CreateArguments>(arguments)...);
        Ref<T> object = std::move(kept->second.back());
        kept->second.pop_back();
        count(-1);
        if (reinit)
            reinit(*object);
        return object;
    }

    // Whether it was kept. With `removeFromParent` it leaves its parent either way, and a refused one is
    // disposed.
    bool tryPushToCache(const std::string& type, Ref<T> object, bool removeFromParent = false)
    {
        std::vector<Ref<T>>* list = enabled && isBelow(allCachedCount, limits.all) ? listOf(type) : nullptr;
        if (list && std::ranges::find(*list, object) != list->end())
            return true;
        bool isKept = list && isBelow(int(list->size()), limits.oneType);
        if (removeFromParent) {
            object->removeFromParent();
            if (!isKept)
                object->dispose();
        }
        if (isKept) {
            list->push_back(std::move(object));
            count(1);
        }
        return isKept;
    }

    // Fills the pool ahead of use. Answers all objects, kept or not.
    std::vector<Ref<T>> forceCache(int copyCount, const std::string& type, CreateArguments... arguments)
    {
        std::vector<Ref<T>> made;
        for (int i = 0; i < copyCount; ++i)
            made.push_back(popFromCacheOrCreate(type, arguments...));
        for (const Ref<T>& object : made)
            tryPushToCache(type, object);
        return made;
    }

    // Hands everything over to the caller.
    std::vector<Ref<T>> clearCache()
    {
        std::vector<Ref<T>> all;
        for (auto& [type, list] : cache)
            all.insert(all.end(), list.rbegin(), list.rend());
        cache.clear();
        allCachedCount = 0;
        return all;
    }

    int getAllCachedCount() const { return allCachedCount; }
    bool getEnabledCache() const { return enabled; }
    void setEnabledCache(bool on, bool clear = false)
    {
        if (clear)
            clearCache();
        enabled = on;
    }

private:
    static bool isBelow(int present, int limit) { return limit <= 0 || present < limit; }

    // A type keeps its list after that ran empty, and counts.
    std::vector<Ref<T>>* listOf(const std::string& type)
    {
        if (auto found = cache.find(type); found != cache.end())
            return &found->second;
        return isBelow(int(cache.size()), limits.types) ? &cache[type] : nullptr;
    }
    void count(int change)
    {
        allCachedCount += change;
        if (logging)
            log("AllCachedCount " + std::to_string(allCachedCount));
    }

    Create create;
    Reinit reinit;
    CacheLimits limits;
    bool logging;
    bool enabled = true;
    int allCachedCount = 0;
    std::map<std::string, std::vector<Ref<T>>> cache;
};

}
