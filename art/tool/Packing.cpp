#include "art/tool/Packing.h"

#include "art/tool/SkeletalSet.h"
#include "art/tool/Sources.h"
#include "art/tool/SymbolPack.h"
#include "platform/data/Amf3.h"
#include "platform/data/Json.h"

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
constexpr auto TOOL_VERSION = "1";

std::string read(const fs::path& file)
{
    std::ifstream in(file, std::ios::binary);
    std::ostringstream text;
    text << in.rdbuf();
    return text.str();
}

void write(const fs::path& file, const void* data, size_t size)
{
    std::ofstream out(file, std::ios::binary);
    out.write(static_cast<const char*>(data), std::streamsize(size));
    if (!out)
        throw Fault(file.string() + " can't be written");
}

uint64_t mix(uint64_t hash, const std::string& text)
{
    for (unsigned char byte : text)
        hash = (hash ^ byte) * 1099511628211u;
    return hash * 31 + text.size();
}

uint64_t stateOf(const std::vector<fs::path>& sources)
{
    uint64_t hash = 14695981039346656037u;
    for (const fs::path& source : sources) {
        std::set<fs::path> files;
        if (fs::is_directory(source)) {
            for (const auto& entry : fs::recursive_directory_iterator(source))
                if (entry.is_regular_file() && entry.path().extension() != ".png")
                    files.insert(entry.path());
        } else
            files.insert(source);
        for (const fs::path& file : files)
            hash = mix(mix(hash, file.filename()), read(file));
    }
    return hash;
}

bool holds(const fs::path& folder, const char* extension)
{
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == extension)
            return true;
    return false;
}

void findIn(const fs::path& folder, Folders& found)
{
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

void findPictures(const fs::path& folder, Folders& found)
{
    found.pictures.push_back(folder);
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_directory())
            findPictures(entry.path(), found);
}

// The places of an atlas as both kinds of description carry them.
std::string atlasXml(const Atlas& atlas, const std::string& sheet, double pixels)
{
    std::ostringstream out;
    out << "<TextureAtlas imagePath=\"" << sheet << "\" scale=\"" << pixels << "\">\n";
    for (const Atlas::Region& region : atlas.regions())
        out << "<SubTexture name=\"" << region.name << "\" x=\"" << region.x << "\" y=\"" << region.y
            << "\" width=\"" << region.width << "\" height=\"" << region.height << "\"/>\n";
    out << "</TextureAtlas>\n";
    return out.str();
}

Value atlasJson(const Atlas& atlas, const std::string& name, const std::string& sheet, double pixels)
{
    Value regions = Value::list();
    for (const Atlas::Region& region : atlas.regions())
        regions.add(Value::record({{"name", region.name},
                                   {"x", region.x},
                                   {"y", region.y},
                                   {"width", region.width},
                                   {"height", region.height}}));
    return Value::record({{"name", name}, {"imagePath", sheet}, {"scale", pixels}, {"SubTexture", regions}});
}

}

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

Packing::Packing(fs::path source, fs::path target, const Folders& folders)
    : source(std::move(source)), target(std::move(target))
{
    std::ifstream lines(this->source / "packs.txt");
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line.substr(0, line.find('#')));
        std::string folder;
        double number = 1;
        if (words >> folder >> number)
            pixels[folder] = number;
    }
    uint64_t shared = stateOf({this->source / "board", this->source / "ui", this->source / "world"});
    for (const fs::path& folder : folders.layouts) {
        for (const fs::path& file : filesBelow(folder, ".svg")) {
            const std::string text = read(file);
            shared = mix(shared, file.filename().string() + text.substr(0, text.find('>')));
        }
    }
    sharedState = std::to_string(shared);
}

double Packing::pixelsOf(const fs::path& folder) const
{
    for (fs::path part = folder; part != source && part.has_relative_path(); part = part.parent_path())
        if (auto found = pixels.find(part.lexically_relative(source).generic_string()); found != pixels.end())
            return found->second;
    return 1;
}

void Packing::ifChanged(const std::string& name, const std::vector<fs::path>& sources, const Work& work,
                        const std::string& more)
{
    const fs::path output = target / "swf" / name;
    const fs::path stamp = target / "stamps" / (name + ".stamp");
    const std::string state = TOOL_VERSION + std::string(" ") + std::to_string(stateOf(sources)) + " " + more;
    if (fs::exists(output) && read(stamp) == state)
        return;
    fs::create_directories(output);
    fs::create_directories(stamp.parent_path());
    fs::remove(stamp);
    work(output);
    write(stamp, state.data(), state.size());
}

void Packing::packLayouts(const fs::path& folder)
{
    const double density = pixelsOf(folder);
    const std::string name = folder.filename();
    ifChanged(
        folder.lexically_relative(source), {folder},
        [&](const fs::path& output) {
            SymbolPack pack(folder, density);
            pack.read();
            pack.atlas().pack(name);
            const std::string sheet = name + (pack.isBackground() ? "_0.jpg" : "_0.png");
            if (pack.isBackground())
                writeJpeg(pack.atlas().sheet(), output / sheet, density);
            else
                writePng(pack.atlas().sheet(), output / sheet, density);
            const std::string atlas = atlasXml(pack.atlas(), sheet, density);
            write(output / (name + "_0.xml"), atlas.data(), atlas.size());
            const Bytes symbols = Amf3::encode(pack.symbols());
            write(output / (name + "_symbols"), symbols.data(), symbols.size());
        },
        sharedState + " " + std::to_string(density));
}

void Packing::packAnimations(const fs::path& folder)
{
    const double density = pixelsOf(folder);
    const std::string name = folder.filename();
    const std::string place = folder.lexically_relative(source).generic_string();
    // The loading screen's own set lies apart from the others.
    ifChanged(
        name == "preloader_anim" ? "anims/" + place : place, {folder},
        [&](const fs::path& output) {
            SkeletalSet set(folder, density);
            set.read();
            set.atlas().pack(name);
            writePng(set.atlas().sheet(), output / (name + "_tex.png"), density);
            const std::string atlas = Json::write(atlasJson(set.atlas(), name, name + "_tex.png", density));
            write(output / (name + "_tex.json"), atlas.data(), atlas.size());
            const Bytes data = Amf3::encode(set.data());
            write(output / (name + "_ske.amf"), data.data(), data.size());
        },
        sharedState + " " + std::to_string(density));
}

void Packing::packPictures(const fs::path& folder)
{
    const double density = pixelsOf(folder);
    const std::string place = folder.lexically_relative(source).generic_string();
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".svg")
            files.push_back(entry.path());
    for (const fs::path& file : files) {
        const std::string name = file.stem();
        const bool isPhoto = name.ends_with(".jpg");
        const fs::path output = target / "swf" / place;
        const fs::path stamp = target / "stamps" / place / (name + ".stamp");
        const std::string state = TOOL_VERSION + std::string(" ") + std::to_string(stateOf({file})) +
                                  sharedState + " " + std::to_string(density);
        const fs::path result = output / (isPhoto ? name : name + ".png");
        if (fs::exists(result) && read(stamp) == state)
            continue;
        fs::create_directories(output);
        fs::create_directories(stamp.parent_path());
        inFile(file, [&] {
            const Drawing drawing(file);
            std::vector<pugi::xml_node> shapes(drawing.root().begin(), drawing.root().end());
            const std::string markup = markupOf(drawing, shapes, inherited({}, drawing.root()), false);
            const Picture picture = drawExactly(drawing, markup, drawing.view(), density);
            if (isPhoto)
                writeJpeg(picture, result, density);
            else
                writePng(picture, result, density);
        });
        write(stamp, state.data(), state.size());
    }
}

void Packing::copy(const std::string& folder, const std::string& extension)
{
    for (const fs::path& file : filesBelow(source / folder, extension)) {
        const fs::path to = target / "swf" / file.lexically_relative(source);
        fs::create_directories(to.parent_path());
        fs::copy_file(file, to, fs::copy_options::update_existing);
    }
}

void Packing::writeMeta() const
{
    const fs::path root = target / "swf";
    std::set<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(root))
        if (entry.is_regular_file() && entry.path().filename() != "files_meta.json")
            files.insert(entry.path());
    Value meta = Value::record();
    for (const fs::path& file : files) {
        const auto time = std::chrono::file_clock::to_sys(fs::last_write_time(file)).time_since_epoch();
        meta.set(file.lexically_relative(root).generic_string(),
                 std::chrono::duration_cast<std::chrono::seconds>(time).count());
    }
    const std::string text = Json::write(meta);
    if (read(root / "files_meta.json") != text)
        write(root / "files_meta.json", text.data(), text.size());
}

}
