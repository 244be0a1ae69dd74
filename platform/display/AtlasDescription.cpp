/*
 * Turns a sheet's description, XML or JSON, into regions measured in design units. Both read
 * methods first check that the document describes an atlas, then share the same templates, since
 * both kinds of element are indexed by key. The head is read before the regions because its scale
 * divides their numbers.
 */
#include "platform/display/AtlasDescription.h"

#include "platform/data/Xml.h"

namespace quenbrook {

namespace {

// Missing, NaN and infinite values all become 0.
template <typename Element>
double number(const Element& element, const char* key)
{
    Value value = element[key];
    double result = value.isPresent() ? value.toReal() : 0;
    return std::isfinite(result) ? result : 0;
}

template <typename Element>
AtlasDescription readHead(const Element& element)
{
    AtlasDescription atlas;
    atlas.name = element["name"].text().value_or("");
    atlas.imagePath = element["imagePath"].text().value_or("");
    double scale = number(element, "scale");
    // Anything but a positive scale becomes 1, so readRegion can divide by it.
    atlas.scale = scale > 0 ? scale : 1;
    return atlas;
}

template <typename Element>
AtlasDescription::Region readRegion(const Element& element, double scale)
{
    // With a scale of 2, an x of 200 and a width of 64 become 100 and 32.
    auto rectangle = [&](const char* x, const char* y, const char* width, const char* height) {
        return Rectangle{number(element, x) / scale, number(element, y) / scale,
                         number(element, width) / scale, number(element, height) / scale};
    };
    AtlasDescription::Region region;
    region.name = element["name"].text().value_or("");
    region.place = rectangle("x", "y", "width", "height");
    // The width alone decides whether there is a frame; a missing frameX or frameY then counts as
    // 0.
    if (element["frameWidth"].isPresent())
        region.frame = rectangle("frameX", "frameY", "frameWidth", "frameHeight");
    return region;
}

}

std::optional<AtlasDescription> AtlasDescription::read(const XmlElement& document)
{
    if (document.name() != "TextureAtlas")
        return {};
    AtlasDescription atlas = readHead(document);
    for (const XmlElement& element : document.children("SubTexture"))
        atlas.regions.push_back(readRegion(element, atlas.scale));
    return atlas;
}

std::optional<AtlasDescription> AtlasDescription::read(const Value& object)
{
    Value list = object["SubTexture"];
    if (!list.isList())
        return {};
    AtlasDescription atlas = readHead(object);
    for (const Value& element : list.values())
        atlas.regions.push_back(readRegion(element, atlas.scale));
    return atlas;
}

}
