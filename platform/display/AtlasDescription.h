#pragma once

#include "platform/base/Geometry.h"
#include "platform/base/Value.h"

#include <optional>
#include <string>
#include <vector>

namespace quenbrook {

class XmlElement;

// Where the pictures of a sheet lie. XML and JSON descriptions carry the same fields; everything here is in
// design units already.
struct AtlasDescription {
    struct Region {
        std::string name;
        Rectangle place;
        // The untrimmed picture relative to the place: its x and y are 0 or less. Only for trimmed ones.
        std::optional<Rectangle> frame;
    };

    // None for documents that describe no atlas.
    static std::optional<AtlasDescription> read(const XmlElement& document);
    static std::optional<AtlasDescription> read(const Value& object);

    std::string name;
    // File name of the sheet; empty where it goes without saying.
    std::string imagePath;
    // Pixels a design unit has in the sheet's file.
    double scale = 1;
    std::vector<Region> regions;
};

}
