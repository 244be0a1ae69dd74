#include "platform/display/AssetFile.h"

#include "platform/display/PictureDecoder.h"

#include <array>
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>
#include <tuple>

namespace quenbrook {

namespace {

std::string_view fileNameOf(std::string_view location)
{
    location = location.substr(0, location.find('?'));
    return location.substr(location.find_last_of('/') + 1);
}

struct Span {
    int begin;
    int end;
};

// What one of so many equal parts covers, at least one pixel.
Span partOf(int length, int parts, int index)
{
    const int begin = static_cast<int>(int64_t(index) * length / parts);
    const int end = static_cast<int>(int64_t(index + 1) * length / parts);
    return {begin, std::max(begin + 1, end)};
}

// Weighed by alpha, or the hidden colour of empty pixels would show at the edges.
std::array<uint8_t, 4> meanOf(const Pixels& pixels, Span rows, Span columns)
{
    uint64_t sums[3] = {};
    uint64_t alpha = 0;
    for (int row = rows.begin; row < rows.end; ++row) {
        const uint8_t* in = &pixels.rgba[(size_t(row) * size_t(pixels.width) + size_t(columns.begin)) * 4];
        for (int column = columns.begin; column < columns.end; ++column, in += 4) {
            for (int channel = 0; channel < 3; ++channel)
                sums[channel] += uint64_t(in[channel]) * in[3];
            alpha += in[3];
        }
    }
    if (alpha == 0)
        return {};
    const uint64_t count = uint64_t(rows.end - rows.begin) * uint64_t(columns.end - columns.begin);
    return {static_cast<uint8_t>(sums[0] / alpha), static_cast<uint8_t>(sums[1] / alpha),
            static_cast<uint8_t>(sums[2] / alpha), static_cast<uint8_t>(alpha / count)};
}

}

AssetFile AssetFile::read(const std::string& path)
{
    AssetFile file;
    // A folder can be opened, and says that it is endless.
    std::error_code error;
    if (!std::filesystem::is_regular_file(path, error))
        return file;
    std::ifstream stream(path, std::ios::binary | std::ios::ate);
    std::streamoff size = stream ? static_cast<std::streamoff>(stream.tellg()) : -1;
    if (size >= 0) {
        file.bytes.resize(static_cast<size_t>(size));
        stream.seekg(0);
        stream.read(reinterpret_cast<char*>(file.bytes.data()), size);
    }
    if (stream)
        file.problem.clear();
    return file;
}

AssetFile AssetFile::readPicture(const std::string& path, double dataScale, bool wantsMask)
{
    AssetFile file = read(path);
    if (!file.problem.empty())
        return file;
    std::optional<Picture> picture = PictureDecoder::decode(std::exchange(file.bytes, {}));
    if (!picture) {
        file.problem = "is no picture";
        return file;
    }
    file.scale = picture->scale;
    file.fileSize = {static_cast<double>(picture->pixels.width), static_cast<double>(picture->pixels.height)};
    file.pixels = dataScale == 1 ? std::move(picture->pixels) : scaled(picture->pixels, dataScale);
    if (wantsMask)
        file.mask = HitMask::bitsOf(file.pixels);
    return file;
}

AssetFile AssetFile::measurePicture(const std::string& path, double dataScale, bool wantsMask)
{
    using Measured = std::tuple<std::string, std::filesystem::file_time_type, double, bool>;
    static std::mutex mutex;
    static std::map<Measured, AssetFile> known;
    std::error_code error;
    const Measured measured{path, std::filesystem::last_write_time(path, error), dataScale, wantsMask};
    {
        std::lock_guard lock(mutex);
        if (auto found = known.find(measured); found != known.end())
            return found->second;
    }
    AssetFile file = readPicture(path, dataScale, wantsMask);
    file.pixels.rgba = {};
    std::lock_guard lock(mutex);
    return known[measured] = file;
}

AssetKind assetKindOf(std::string_view location)
{
    std::string_view name = fileNameOf(location);
    size_t dot = name.find_last_of('.');
    std::string_view extension = dot == std::string_view::npos ? "" : name.substr(dot);
    if (extension == ".png" || extension == ".jpg" || extension == ".jpeg")
        return AssetKind::Picture;
    if (extension == ".xml" || extension == ".fnt")
        return AssetKind::Xml;
    if (extension == ".json")
        return AssetKind::Json;
    if (extension == ".mp3")
        return AssetKind::Sound;
    return AssetKind::Bytes;
}

std::string assetNameOf(std::string_view location)
{
    std::string_view name = fileNameOf(location);
    return std::string(name.substr(0, name.find_last_of('.')));
}

Pixels scaled(const Pixels& pixels, double factor)
{
    auto shortened = [factor](int length) {
        return std::max(1, static_cast<int>(length * std::abs(factor)));
    };
    Pixels result{shortened(pixels.width), shortened(pixels.height), {}};
    result.rgba.reserve(static_cast<size_t>(result.width) * static_cast<size_t>(result.height) * 4);
    for (int y = 0; y < result.height; ++y) {
        const Span rows = partOf(pixels.height, result.height, y);
        for (int x = 0; x < result.width; ++x) {
            const std::array<uint8_t, 4> pixel = meanOf(pixels, rows, partOf(pixels.width, result.width, x));
            result.rgba.insert(result.rgba.end(), pixel.begin(), pixel.end());
        }
    }
    return result;
}

}
