/*
 * Keeps the paths of two pictures and asks for them as clips only on request, so creating the
 * record loads nothing.
 */
#pragma once

#include "gui/components/ClipLoader.h"
#include "platform/base/Value.h"

#include <string>

namespace quenbrook {

// The pictures of a series of levels.
class OfferLevels : public Counted {
public:
    explicit OfferLevels(const Value& record)
        : id(record["id"].toInt()), img1(record["icon1"].toText()), img2(record["icon2"].toText())
    {
    }

    int getId() const { return id; }
    const std::string& getPath1() const { return img1; }
    // Every call asks the loader anew; no clip is kept here.
    Ref<Clip> getImg1(double scale = 1, ClipLoaderOptions options = {}) const
    {
        return ClipLoader::ofNeedSize(img1, SIZE, SIZE, scale, std::move(options));
    }
    Ref<Clip> getImg2(double scale = 1, ClipLoaderOptions options = {}) const
    {
        return ClipLoader::ofNeedSize(img2, SIZE, SIZE, scale, std::move(options));
    }

private:
    // Serves as both width and height, so the two pictures are asked for in the same square size.
    static constexpr double SIZE = 128;

    int id;
    std::string img1;
    std::string img2;
};

}
