/*
 * Sorts the art folders into layouts, animations and pictures, and turns them into sheets,
 * descriptions, single pictures and plain copies below the target. The packing operations and the
 * copying go through ifChanged, which compares a stamp from an earlier run with the present state
 * of the source and does the work only when they differ or an output is gone. It also notes each
 * stamp it meets in a set shared under a lock. removeLeftovers deletes what belongs to stamps that
 * weren't noted, so it has to wait until the last operation has ended. writeMeta lists the files
 * it finds below swf, and therefore comes after both.
 */
#include "art/tool/Packing.h"

#include "art/tool/SkeletalSet.h"
#include "art/tool/Sources.h"
#include "art/tool/SymbolPack.h"
#include "platform/data/Amf3.h"
#include "platform/data/Json.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <set>
#include <sstream>

namespace quenbrook::art {

namespace {

namespace fs = std::filesystem;

// Finished drawings that others start from or show, and the tools.
const std::set<std::string> NO_PACKS = {"board", "ui",    "world",     "make",
                                        "tool",  "fonts", "particles", "sound"};

// Raised when the tool writes something else from the same sources.
constexpr auto TOOL_VERSION = "4";

// A stream that couldn't be opened is in a failed state too, so the one test after writing covers
// both cases.
void write(const fs::path& file, const void* data, size_t size)
{
    std::ofstream out(file, std::ios::binary);
    out.write(static_cast<const char*>(data), std::streamsize(size));
    if (!out)
        throw Fault(file.string() + " can't be written");
}

void write(const fs::path& file, const std::string& text)
{
    write(file, text.data(), text.size());
}

void write(const fs::path& file, const Bytes& bytes)
{
    write(file, bytes.data(), bytes.size());
}

// Written down when a source was packed: its state, and what was made of it, by names below the target.
struct Stamp {
    // The stamp's first line: tool version, settings and the source's state, joined by spaces. It
    // must stay a single line, as readStamp takes whatever follows for file names.
    std::string state;
    std::vector<fs::path> files;
};

Stamp readStamp(const fs::path& file)
{
    std::istringstream lines(readFile(file));
    Stamp stamp;
    std::getline(lines, stamp.state);
    for (std::string line; std::getline(lines, line);)
        stamp.files.emplace_back(line);
    return stamp;
}

// Looks only at what lies directly in the folder. The extension is given with its dot, as
// path::extension returns it.
bool holds(const fs::path& folder, const char* extension)
{
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == extension)
            return true;
    return false;
}

// A folder with a motion file is an animation even if it holds SVG files as well, because that is
// tested first. Once a folder is recognised, nothing below it is searched; only folders with
// neither kind are entered.
void findIn(const fs::path& folder, Folders& found)
{
    // directory_iterator promises no order; the set sorts the children by path.
    std::set<fs::path> inside;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_directory() && !NO_PACKS.contains(entry.path().filename()))
            inside.insert(entry.path());
    for (const fs::path& child : inside) {
        if (holds(child, ".motion"))
            found.animations.push_back(child);
        else if (holds(child, ".svg"))
            found.layouts.push_back(child);
        else
            findIn(child, found);
    }
}

// Each folder down the tree gets an entry of its own, because packPictures handles only the files
// directly in the folder it is given. NO_PACKS isn't asked here.
void findPictures(const fs::path& folder, Folders& found)
{
    found.pictures.push_back(folder);
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_directory())
            findPictures(entry.path(), found);
}

// The places of a sheet as both kinds of description carry them.
std::string atlasXml(const Atlas::Sheet& sheet, const std::string& file, double pixels)
{
    std::ostringstream out;
    out << "<TextureAtlas imagePath=\"" << file << "\" scale=\"" << pixels << "\">\n";
    for (const Atlas::Region& region : sheet.regions)
        out << "<SubTexture name=\"" << region.name << "\" x=\"" << region.x << "\" y=\"" << region.y
            << "\" width=\"" << region.width << "\" height=\"" << region.height << "\"/>\n";
    out << "</TextureAtlas>\n";
    return out.str();
}

// With the clear pixels around each picture: armatures turn, and edges are soft only within a picture.
Value atlasJson(const Atlas::Sheet& sheet, const std::string& name, const std::string& file, double pixels)
{
    // The region grows by the edge on each side. If the edge were 2, a region at x 10 that is 20
    // wide would be described as x 8 and 24 wide.
    constexpr int EDGE = SkeletalSet::CLEAR_EDGE;
    Value regions = Value::list();
    for (const Atlas::Region& region : sheet.regions)
        regions.add(Value::record({{"name", region.name},
                                   {"x", region.x - EDGE},
                                   {"y", region.y - EDGE},
                                   {"width", region.width + 2 * EDGE},
                                   {"height", region.height + 2 * EDGE}}));
    return Value::record({{"name", name}, {"imagePath", file}, {"scale", pixels}, {"SubTexture", regions}});
}

void tellHowFull(const std::string& name, const Atlas& atlas)
{
    std::string text = name + ":";
    for (const Atlas::Sheet& sheet : atlas.sheets())
        text += " " + std::to_string(atlas.percentFull(sheet)) + " %";
    // The line is put together first and printed by one call, so that packs made at the same time
    // don't mix their words.
    std::puts((text + " of a sheet").c_str());
}

}

// The name "img" counts only here, directly below the source, and comes before the test for motion
// and SVG files. Deeper down, findIn treats a folder of that name like others.
Folders findFolders(const fs::path& source)
{
    Folders found;
    for (const auto& entry : fs::directory_iterator(source)) {
        if (!entry.is_directory() || NO_PACKS.contains(entry.path().filename()))
            continue;
        if (entry.path().filename() == "img")
            findPictures(entry.path(), found);
        else if (holds(entry.path(), ".motion"))
            found.animations.push_back(entry.path());
        else if (holds(entry.path(), ".svg"))
            found.layouts.push_back(entry.path());
        else
            findIn(entry.path(), found);
    }
    return found;
}

// Reads packs.txt, where a line holds a folder, its pixels a unit and, if wanted, another output
// folder: "a/b 2 shop" draws a/b at 2 pixels a unit into swf/shop. When a folder is listed twice,
// the later line counts.
Packing::Packing(fs::path source, fs::path target) : source(std::move(source)), target(std::move(target))
{
    // The parameter of the same name has been moved from by now, hence the member through this.
    std::istringstream lines(readFile(this->source / "packs.txt"));
    for (std::string line; std::getline(lines, line);) {
        // Without a "#", find returns npos and substr keeps the whole line. Empty lines and mere
        // remarks then fail the reading of two words and are skipped.
        std::istringstream words(line.substr(0, line.find('#')));
        std::string folder;
        Settings settings;
        if (words >> folder >> settings.pixels) {
            words >> settings.output;
            settingsOf[folder] = settings;
        }
    }
}

// Climbs from the folder towards the source and takes the first entry it meets, so the nearest one
// wins. With "a 2" and "a/b 3", a/b/c gets 3 and a/d gets 2. The test for a relative path ends the
// climb at the root when the folder doesn't lie below the source.
double Packing::pixelsOf(const fs::path& folder) const
{
    for (fs::path part = folder; part != source && part.has_relative_path(); part = part.parent_path())
        if (auto found = settingsOf.find(part.lexically_relative(source).generic_string());
            found != settingsOf.end())
            return found->second.pixels;
    return 1;
}

// Unlike the pixels, another output isn't handed down: only an entry for exactly this folder
// counts. With "a/b 2 shop", a/b goes to swf/shop but a/b/c to swf/a/b/c.
fs::path Packing::outputOf(const fs::path& folder) const
{
    const fs::path place = folder.lexically_relative(source);
    const auto settings = settingsOf.find(place.generic_string());
    const bool isElsewhere = settings != settingsOf.end() && !settings->second.output.empty();
    const fs::path output = target / "swf" / (isElsewhere ? fs::path(settings->second.output) : place);
    fs::create_directories(output);
    return output;
}

void Packing::ifChanged(const fs::path& from, const std::string& settings, const Work& work)
{
    const fs::path stamp = target / "stamps" / (from.lexically_relative(source).string() + ".stamp");
    {
        // Noted before the check, so that unchanged sources and those whose work throws keep their
        // stamps in removeLeftovers. The lock covers only this, which lets the work itself run
        // side by side.
        std::lock_guard lock(guard);
        stamps.insert(stamp);
    }
    const std::string state =
        TOOL_VERSION + std::string(" ") + settings + " " + std::to_string(states.of(from));
    if (isDone(stamp, state))
        return;
    // Removes the old files first, as the new work may make fewer, such as two sheets instead of
    // three. The stamp goes with them, so work that throws leaves none behind that calls it done.
    removeWithFiles(stamp);
    std::string text = state + "\n";
    // Names are kept relative to the target, so the work has to return paths below it.
    for (const fs::path& file : work())
        text += file.lexically_relative(target).string() + "\n";
    fs::create_directories(stamp.parent_path());
    // Comes last: a stamp exists only for work that has returned.
    write(stamp, text);
}

// One missing output is enough to do the work again. An empty stamp never matches, as a real state
// begins with the tool version.
bool Packing::isDone(const fs::path& stamp, const std::string& state) const
{
    const Stamp last = readStamp(stamp);
    return last.state == state &&
           std::all_of(last.files.begin(), last.files.end(),
                       [&](const fs::path& file) { return fs::exists(target / file); });
}

void Packing::removeWithFiles(const fs::path& stamp) const
{
    // The stamp is removed after its files; if removing one throws, the list is still there for
    // the next try. Files that are already gone are no error to fs::remove.
    for (const fs::path& file : readStamp(stamp).files)
        fs::remove(target / file);
    fs::remove(stamp);
}

void Packing::packLayouts(const fs::path& folder)
{
    const double pixels = pixelsOf(folder);
    // The pixels come from packs.txt, outside this folder, so they have to be part of the settings
    // for a change there to be noticed.
    ifChanged(folder, std::to_string(pixels), [&] {
        const std::string name = folder.filename();
        SymbolPack pack(folder, pixels);
        pack.read();
        pack.atlas().pack(name);
        tellHowFull(name, pack.atlas());
        const std::string start = (outputOf(folder) / name).string();
        Files files;
        for (const Atlas::Sheet& sheet : pack.atlas().sheets()) {
            // Each sheet adds two files, so half their number counts the sheets: 0 files give
            // "_0", 2 give "_1". The symbols file must therefore be added after the loop.
            const std::string numbered = start + "_" + std::to_string(files.size() / 2);
            const fs::path picture = numbered + (pack.isBackground() ? ".jpg" : ".png");
            const fs::path places = numbered + ".xml";
            if (pack.isBackground())
                writeJpeg(sheet.picture, picture, pixels);
            else
                writePng(sheet.picture, picture, pixels);
            write(places, atlasXml(sheet, picture.filename(), pixels));
            files.insert(files.end(), {picture, places});
        }
        files.emplace_back(start + "_symbols");
        write(files.back(), Amf3::encode(pack.symbols()));
        return files;
    });
}

void Packing::packAnimations(const fs::path& folder)
{
    const double pixels = pixelsOf(folder);
    // The words only enter the stamp's state. Changing them packs the animations anew and leaves
    // other stamps valid, while a new TOOL_VERSION renews everything.
    ifChanged(folder, std::to_string(pixels) + " with clear edges", [&] {
        const std::string name = folder.filename();
        SkeletalSet set(folder, pixels);
        set.read();
        set.atlas().pack(name);
        tellHowFull(name, set.atlas());
        const std::string start = (outputOf(folder) / name).string();
        Files files;
        for (const Atlas::Sheet& sheet : set.atlas().sheets()) {
            // The first sheet has no number: "_tex.png", then "_tex_1.png".
            const std::string number = files.empty() ? "" : "_" + std::to_string(files.size() / 2);
            const fs::path picture = start + "_tex" + number + ".png";
            const fs::path places = start + "_tex" + number + ".json";
            writePng(sheet.picture, picture, pixels);
            write(places, Json::write(atlasJson(sheet, name, picture.filename(), pixels)));
            files.insert(files.end(), {picture, places});
        }
        files.emplace_back(start + "_ske.amf");
        write(files.back(), Amf3::encode(set.data()));
        return files;
    });
}

void Packing::packPictures(const fs::path& folder)
{
    const double pixels = pixelsOf(folder);
    for (const auto& entry : fs::directory_iterator(folder)) {
        const fs::path& file = entry.path();
        if (file.extension() != ".svg")
            continue;
        // Each file has its own stamp, so a change to one drawing doesn't redraw its neighbours.
        ifChanged(file, std::to_string(pixels), [&] {
            const std::string name = file.stem();
            // The name before ".svg" chooses the format: "sky.jpg.svg" becomes sky.jpg, "coin.svg"
            // becomes coin.png.
            const bool isPhoto = name.ends_with(".jpg");
            const fs::path result = outputOf(folder) / (isPhoto ? name : name + ".png");
            inFile(file, [&] {
                const Drawing drawing(file);
                const Picture picture = drawWhole(drawing, pixels);
                if (isPhoto)
                    writeJpeg(picture, result, pixels);
                else
                    writePng(picture, result, pixels);
            });
            return Files{result};
        });
    }
}

void Packing::copy(const std::string& folder, const std::string& extension)
{
    for (const fs::path& file : filesBelow(source / folder, extension)) {
        ifChanged(file, "", [&] {
            const fs::path to = outputOf(file.parent_path()) / file.filename();
            // Without the option, copy_file fails on a file that is already there but listed in no
            // stamp.
            fs::copy_file(file, to, fs::copy_options::overwrite_existing);
            return Files{to};
        });
    }
}

// Takes each stamp that this run didn't ask for as one whose source is gone. A run that packs only
// some of the folders must not call it, or the results of the others are deleted. It reads the set
// without the lock.
void Packing::removeLeftovers()
{
    // Collected first, because deleting files while the iterator walks the same folders could
    // upset the walk.
    std::vector<fs::path> left;
    for (const auto& entry : fs::recursive_directory_iterator(target / "stamps"))
        if (entry.is_regular_file() && !stamps.contains(entry.path()))
            left.push_back(entry.path());
    for (const fs::path& stamp : left)
        removeWithFiles(stamp);
}

void Packing::writeMeta() const
{
    const fs::path root = target / "swf";
    // Sorted, so that the order in which the disk lists the files has no effect on the text.
    std::set<fs::path> files;
    // The list leaves itself out; otherwise writing it would change its own entry.
    for (const auto& entry : fs::recursive_directory_iterator(root))
        if (entry.is_regular_file() && entry.path().filename() != "files_meta.json")
            files.insert(entry.path());
    Value meta = Value::record();
    for (const fs::path& file : files) {
        // The file clock's epoch is up to the library; to_sys turns it into seconds since 1970.
        const auto time = std::chrono::file_clock::to_sys(fs::last_write_time(file)).time_since_epoch();
        meta.set(file.lexically_relative(root).generic_string(),
                 std::chrono::duration_cast<std::chrono::seconds>(time).count());
    }
    const std::string text = Json::write(meta);
    // An unchanged list isn't written, which also keeps its own file time.
    if (readFile(root / "files_meta.json") != text)
        write(root / "files_meta.json", text);
}

}
