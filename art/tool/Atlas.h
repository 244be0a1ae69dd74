#pragma once

#include "art/tool/Picture.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace quenbrook::art {

// Puts many pictures on a sheet, and on further ones when it is full. Equal pictures are stored once; one
// pixel beyond each edge repeats it where a picture is stretched or laid side by side, and is clear
// elsewhere.
class Atlas {
public:
    // What all graphics processors take.
    static constexpr int LARGEST = 4096;
    explicit Atlas(int largest = LARGEST) : largest(largest) {}

    struct Region {
        std::string name;
        int x;
        int y;
        int width;
        int height;
    };
    struct Sheet {
        Picture picture;
        std::vector<Region> regions;
    };

    // The name under which the picture is found: the given one, or that of an equal picture.
    std::string add(const std::string& name, Picture picture);
    // The same, but the name itself must be there.
    void addNamed(const std::string& name, Picture picture);

    // Fails with the name of the atlas when a picture is larger than a sheet.
    void pack(const std::string& name);
    const std::vector<Sheet>& sheets() const { return packed; }
    // Of the pixels that a sheet may have.
    int percentFull(const Sheet& sheet) const;
    bool isEmpty() const { return entries.empty(); }

private:
    struct Entry {
        Picture picture;
        std::vector<std::string> names;
        int x = 0;
        int y = 0;
    };
    using Numbers = std::vector<size_t>;
    struct Arrangement {
        int width;
        int height = 1;
        Numbers placed = {};
        Numbers left = {};
    };

    size_t entryOf(Picture picture);
    Arrangement fillSheet(const Numbers& order);
    Arrangement arrange(const Numbers& order, int width, int limit);
    void draw(const Arrangement& arrangement);
    static void draw(const Entry& entry, Picture& page);

    std::vector<Entry> entries;
    std::map<uint64_t, std::vector<size_t>> byContent;
    int largest;
    std::vector<Sheet> packed;
};

}
