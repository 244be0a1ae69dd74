#pragma once

#include "platform/base/Bytes.h"
#include "platform/display/HitMask.h"

#include <string>
#include <string_view>

namespace quenbrook {

enum class AssetKind { Picture, Xml, Json, Sound, Bytes };

// A file's content on its way into the asset manager. Reading and decoding work in a worker.
struct AssetFile {
    static AssetFile read(const std::string& path);
    static AssetFile readPicture(const std::string& path, double dataScale, bool wantsMask);
    // The same without the pixels. What this process has measured before it doesn't decode again.
    static AssetFile measurePicture(const std::string& path, double dataScale, bool wantsMask);

    // Empty when all went well. Work that breaks off leaves it as it is.
    std::string problem = "can't be read";
    Bytes bytes;

    Pixels pixels;
    // In pixels of the file, of which `pixels` may hold fewer.
    Point fileSize;
    // Pixels a design unit has by the file's density.
    double scale = 1;
    HitMask::Bits mask;
};

// By extension; whatever has none that is known stays as bytes.
AssetKind assetKindOf(std::string_view location);
// The file's name without folder, extension and query.
std::string assetNameOf(std::string_view location);

// Each pixel is the mean of those it stands for. At least one is left in each direction.
Pixels scaled(const Pixels& pixels, double factor);

}
