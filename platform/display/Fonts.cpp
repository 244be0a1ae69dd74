/*
 * Keeps the list of bitmap fonts and finds them by lower-case name. The order of registration
 * matters, because the first face stands in for unknown names. Adding or removing a face raises
 * the version, by which callers can tell that laid-out text is out of date.
 */
#include "platform/display/Fonts.h"

#include "platform/base/Run.h"
#include "platform/base/Text.h"
#include "platform/display/PictureChanges.h"

#include <set>

namespace quenbrook {

namespace {

struct Registry {
    struct Face {
        std::string key;
        Ref<BitmapFont> font;
    };

    // The pointer leads into `faces` and holds only until that list changes.
    Ref<BitmapFont>* find(const std::string& key)
    {
        for (Face& face : faces)
            if (face.key == key)
                return &face.font;
        return nullptr;
    }

    // In the order in which they were registered.
    std::vector<Face> faces;
    // Names already logged as missing, so that a text drawn again and again reports its font once.
    std::set<std::string> reportedNames;
    uint32_t version = 0;
};

PerRun<Registry> registry;

}

void Fonts::add(Ref<BitmapFont> font)
{
    if (!font)
        return;
    ++registry->version;
    PictureChanges::count();
    std::string key = lower(font->name);
    // A replacement keeps its place in the list, so replacing the first face also replaces the
    // fallback.
    if (Ref<BitmapFont>* present = registry->find(key))
        *present = std::move(font);
    else
        registry->faces.push_back({key, std::move(font)});
}

Ref<BitmapFont> Fonts::add(const XmlElement& description, Ref<Texture> sheet)
{
    Ref<BitmapFont> font = BitmapFont::read(description, std::move(sheet));
    if (!font)
        logLine("No font: the description lacks its size");
    // An unreadable description leaves `font` null; add() then does nothing and the caller gets
    // null.
    add(font);
    return font;
}

void Fonts::remove(std::string_view name)
{
    std::string key = lower(name);
    if (std::erase_if(registry->faces, [&](const auto& face) { return face.key == key; }))
        ++registry->version;
}

bool Fonts::has(std::string_view name)
{
    return registry->find(lower(name)) != nullptr;
}

const BitmapFont* Fonts::get(std::string_view name)
{
    std::string key = lower(name);
    if (const Ref<BitmapFont>* font = registry->find(key))
        return font->get();
    // An empty name asks for the first face on purpose, and is reported only if there is none.
    bool isMissing = !key.empty() || registry->faces.empty();
    if (isMissing && registry->reportedNames.insert(key).second)
        logLine("No font \"" + std::string(name) + "\"");
    return registry->faces.empty() ? nullptr : registry->faces.front().font.get();
}

uint32_t Fonts::version()
{
    return registry->version;
}

}
