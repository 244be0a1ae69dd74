/*
 * Runs the whole packing over a small source tree again and again, changing one source between
 * runs, and compares which files were written with those that depend on the change. Writing is
 * detected by file times: the fixture's pack sets the time of existing output back, packs, then
 * collects the files whose time has moved. The steps of the test build on each other, so their
 * order matters.
 */
#include "art/tool/Packing.h"
#include "art/tool/Sources.h"
#include "tests/art/ArtTest.h"

namespace quenbrook::art {
namespace {

namespace fs = std::filesystem;

class PackingTest : public ArtTest {
protected:
    // Packs all layouts and pictures, and tells which of these files were written.
    std::set<std::string> pack()
    {
        const fs::path source = folder / "art", target = folder / "assets";
        // Existing output gets a fixed old time, so a file that is written again stands out even
        // if its content stays the same. On the first run there is nothing to reset.
        for (const auto& [file, time] : timesOf(target))
            fs::last_write_time(target / file, UNTOUCHED);
        const Folders folders = findFolders(source);
        findSymbols(folders.layouts);
        Packing packing(source, target);
        for (const fs::path& layouts : folders.layouts)
            packing.packLayouts(layouts);
        for (const fs::path& pictures : folders.pictures)
            packing.packPictures(pictures);
        packing.removeLeftovers();
        std::set<std::string> written;
        for (const auto& [file, time] : timesOf(target))
            if (time != UNTOUCHED)
                written.insert(file);
        return written;
    }
    bool isThere(const std::string& file) const { return fs::exists(folder / "assets/swf" / file); }

private:
    static constexpr fs::file_time_type UNTOUCHED{};

    static std::map<std::string, fs::file_time_type> timesOf(const fs::path& target)
    {
        std::map<std::string, fs::file_time_type> times;
        // Before the first run the folder doesn't exist, and iterating over it would throw.
        if (fs::exists(target / "swf"))
            for (const auto& entry : fs::recursive_directory_iterator(target / "swf"))
                if (entry.is_regular_file())
                    times[entry.path().lexically_relative(target)] = entry.last_write_time();
        return times;
    }
};

TEST_F(PackingTest, OnlyWhatChangedIsPackedAgain)
{
    using Names = std::set<std::string>;
    const Names parts = {"swf/parts/parts_0.png", "swf/parts/parts_0.xml", "swf/parts/parts_symbols"};
    const Names windows = {"swf/windows/windows_0.png", "swf/windows/windows_0.xml",
                           "swf/windows/windows_symbols"};
    const std::string shape = "<circle r=\"9\"/>";
    writeSvg("art/board/chip.svg", shape);
    writeSvg("art/parts/panel.svg", shape, "data-scale9=\"30 30 40 40\"");
    writeSvg("art/windows/bag.svg", "<g data-use=\"panel\" data-size=\"300 200\"/>");
    writeSvg("art/img/cover.jpg.svg", "<image href=\"../board/chip.svg\" width=\"50\" height=\"50\"/>");
    write("art/packs.txt", "img 2 # sharp\n");

    // Three files for parts, three for windows and the one cover make 7.
    EXPECT_EQ(pack().size(), parts.size() + windows.size() + 1);
    EXPECT_EQ(pack(), Names());

    // Only the drawing differs here, while data-scale9 stays the same. The window that uses the
    // panel refers to it by name, so its own pack remains as it is.
    writeSvg("art/parts/panel.svg", shape + shape, "data-scale9=\"30 30 40 40\"");
    EXPECT_EQ(pack(), parts);
    // The cover draws the chip through its href, so a change in another folder has to reach it.
    writeSvg("art/board/chip.svg", shape + shape);
    EXPECT_EQ(pack(), Names{"swf/img/cover.jpg"});
    // Another size changes how it is placed.
    writeSvg("art/parts/panel.svg", shape, "data-scale9=\"20 20 60 60\"");
    EXPECT_EQ(pack().size(), parts.size() + windows.size());

    // Removing sources writes nothing, so the result is empty, yet the output that belonged to
    // them must be gone while that of parts stays.
    fs::remove(folder / "art/img/cover.jpg.svg");
    fs::remove_all(folder / "art/windows");
    EXPECT_EQ(pack(), Names());
    EXPECT_FALSE(isThere("img/cover.jpg"));
    EXPECT_FALSE(isThere("windows/windows_symbols"));
    EXPECT_TRUE(isThere("parts/parts_symbols"));
}

}
}
