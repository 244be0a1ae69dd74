#pragma once

#include "art/tool/Picture.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace quenbrook::art {

// Puts many pictures on one sheet. Equal ones are stored once; one pixel beyond each edge repeats it where a
// picture is stretched or laid side by side, and is clear elsewhere.
class Atlas {
public:
    struct Region {
        std::string name;
        int x;
        int y;
        int width;
        int height;
    };

    // The name under which the picture is found: the given one, or that of an equal picture.
    std::string add(const std::string& name, Picture picture);
    // The same, but the name itself must be there.
    void addNamed(const std::string& name, Picture picture);

    // Fails with the name of the atlas when the pictures don't fit into 4096 x 4096 pixels.
    void pack(const std::string& name);
    const Picture& sheet() const { return page; }
    const std::vector<Region>& regions() const { return placed; }
    bool isEmpty() const { return entries.empty(); }

private:
    struct Entry {
        Picture picture;
        std::vector<std::string> names;
        int x = 0;
        int y = 0;
    };

    size_t entryOf(Picture picture);
    bool place(int width, int height);
    void draw(const Entry& entry);

    std::vector<Entry> entries;
    std::map<uint64_t, std::vector<size_t>> byContent;
    Picture page;
    std::vector<Region> placed;
};

}
