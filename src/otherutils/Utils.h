#pragma once

#include "platform/base/Bytes.h"
#include "platform/base/Promise.h"
#include "platform/base/Random.h"
#include "platform/base/Value.h"

#include <algorithm>

namespace quenbrook {

class ScrollContainer;

// Small things that everybody needs.
class Utils {
public:
    // Records in the application's storage, one value a file. What can't be read counts as missing.
    static Value readAmf(const std::string& name);
    static void writeAmf(const std::string& name, const Value& data);
    static void removeAmf(const std::string& name);
    static bool isFileExists(const std::string& name);
    // False, with the target untouched, when the source is missing or broken.
    static bool cloneAmf(const std::string& from, const std::string& to);
    static void writeFile(const std::string& name, ByteView data);

    // Files that ship with the application; empty when missing.
    static Bytes readFile(const std::string& name);
    static std::optional<std::string> readFileUTF(const std::string& name);

    // "1.10.3" is 110003. Fewer than three parts give 0.
    static int64_t versionToInt(std::string_view version);

    // After seconds on the tweens' clock, or after frames.
    static Promise<> wait(double time, bool frames = false);
    // Until a scrolling view is first laid out on the stage; at once without one.
    static Promise<> waitForScrollCreate(ScrollContainer* scroll);

    // Lists
    template <typename T>
    static T getRandom(const std::vector<T>& list)
    {
        return Random::current().pick(list);
    }
    template <typename T>
    static std::vector<T>& shuffleArray(std::vector<T>& list)
    {
        Random::current().shuffle(list);
        return list;
    }
    template <typename List, typename T>
    static bool contains(const List& list, const T& object)
    {
        return std::find(list.begin(), list.end(), object) != list.end();
    }
    template <typename T>
    static void addIfNotExists(std::vector<T>& list, const T& object)
    {
        if (!contains(list, object))
            list.push_back(object);
    }
    // The first occurrence. False when there is none.
    template <typename T, typename U>
    static bool removeFromArray(std::vector<T>& list, const U& object)
    {
        auto found = std::find(list.begin(), list.end(), object);
        if (found == list.end())
            return false;
        list.erase(found);
        return true;
    }

    // Texts
    // Without folder and last extension.
    static std::string getFileName(std::string_view path);
    // "" when the address has none.
    static std::string getExtensionFromUrl(std::string_view url);
    static std::string base64UrlEncode(std::string_view text);
    // A comma counts as a point.
    static std::vector<std::string> getNumbersFromString(std::string_view text);
    // The first one, or not-a-number.
    static double getNumberFromString(std::string_view text, bool removeSpace = false);
    static std::string getSubstrBetween(std::string_view text, std::string_view first, std::string_view last);

    // Whether skeletal data of this name is there, whole or in parts.
    static bool haveAnim(const std::string& name);
};

}
