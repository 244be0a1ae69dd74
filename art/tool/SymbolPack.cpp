#include "art/tool/SymbolPack.h"

#include "art/tool/Fault.h"
#include "art/tool/Rules.h"
#include "art/tool/Sources.h"

#include <cmath>

namespace quenbrook::art {

namespace {

const std::map<std::string, std::string> FACES = {{"Cantarell", "Taha-Bold"},
                                                  {"Cherry Bomb", "stroke_digits"}};

// What every glow of a text must exceed to be read as an outline.
constexpr int OUTLINE_STRENGTH = 10;

int colorOf(const std::string& text)
{
    if (text.size() == 4 && text[0] == '#')
        return colorOf({'#', text[1], text[1], text[2], text[2], text[3], text[3]});
    if (text.size() != 7 || text[0] != '#')
        throw Fault("\"" + text + "\" is no colour for a text");
    return std::stoi(text.substr(1), nullptr, 16);
}

Value matrixToRecord(const Matrix& matrix)
{
    return Value::record({{"a", matrix.a},
                          {"b", matrix.b},
                          {"c", matrix.c},
                          {"d", matrix.d},
                          {"tx", matrix.tx},
                          {"ty", matrix.ty}});
}

std::string typeOf(pugi::xml_node element)
{
    return get(element, "data-kind") == "button" ? "button" : "symbol";
}

Value referenceTo(const std::string& path, const std::string& type)
{
    return Value::record({{"type", type}, {"path", path}});
}

std::vector<double> sizeOf(pugi::xml_node element, const Rectangle& usual)
{
    return has(element, "data-size") ? numbers(element, "data-size", 2)
                                     : std::vector<double>{usual.width, usual.height};
}

Value imageOf(const std::string& region, const Matrix& matrix)
{
    Value image = Value::record({{"type", "bitmap"}, {"path", region}, {"smoothing", true}});
    if (matrix != Matrix())
        image.set("matrix", matrixToRecord(matrix));
    return image;
}

// A tile takes its size from its matrix, as so much more than the picture's own, and ignores its place.
Value tileOf(const std::string& region, double moreWidth, double moreHeight)
{
    return Value::record({{"type", "bitmap_tiled"},
                          {"path", region},
                          {"smoothing", true},
                          {"matrix", matrixToRecord({10, 0, 0, 10, moreWidth, moreHeight})}});
}

// Shapes alone are one picture; anything that code can reach or fill makes a container.
bool isDrawnOnly(pugi::xml_node element)
{
    for (const char* mark : {"data-use", "data-box", "data-anim", "data-empty"})
        if (has(element, mark))
            return false;
    for (pugi::xml_node child : element.children())
        if (has(child, "data-name") || !isDrawnOnly(child))
            return false;
    return true;
}

bool isHelp(pugi::xml_node element)
{
    const std::string tag = element.name();
    return element.type() != pugi::node_element || tag == "defs" || tag == "title" || tag == "desc" ||
           tag == "metadata" || tag == "style";
}

// One colour without an edge: a few pixels do for any size.
bool isPlainRectangle(pugi::xml_node element, const Style& style)
{
    if (std::string(element.name()) != "rect" || has(element, "rx") || has(element, "filter") ||
        has(element, "clip-path"))
        return false;
    const Style own = inherited(style, element);
    auto value = [&](const char* key) {
        auto found = own.find(key);
        return found == own.end() ? std::string() : found->second;
    };
    const std::string stroke = value("stroke"), fill = value("fill");
    return (stroke.empty() || stroke == "none") && !fill.starts_with("url") &&
           get(element, "width").find('%') == std::string::npos;
}

double numberOf(pugi::xml_node element, const char* attribute)
{
    return has(element, attribute) ? numbers(element, attribute, 1)[0] : 0;
}

}

SymbolPack::SymbolPack(std::filesystem::path folder, double pixels)
    : folder(std::move(folder)), name(this->folder.filename()), pixels(pixels)
{
}

void SymbolPack::read()
{
    const std::vector<std::filesystem::path> files = filesBelow(folder, ".svg");
    aheadOnAllCores(files,
                    [&](const std::filesystem::path& file) { SymbolPack(folder, pixels).readFile(file); });
    for (const std::filesystem::path& file : files)
        inFile(file, [&] { readFile(file); });
}

void SymbolPack::readFile(const std::filesystem::path& file)
{
    const Drawing drawing(file);
    if (file.parent_path().filename() == "particles")
        readPlainPicture(drawing);
    else
        readSymbol(drawing);
}

void SymbolPack::readPlainPicture(const Drawing& drawing)
{
    pictures.addNamed(name + "/particles/" + drawing.name() + ".png", drawWhole(drawing, pixels));
}

void SymbolPack::readSymbol(const Drawing& drawing)
{
    const pugi::xml_node root = drawing.root();
    checkLayout(root);
    if (has(root, "data-scale9"))
        return addStretched(drawing);
    if (has(root, "data-tile")) {
        Value record = tileOf(addWhole(drawing), 0, 0);
        record.set("libraryName", drawing.name());
        records.add(record);
        return;
    }
    Symbol symbol{drawing, drawing.name(), Value::list()};
    if (isBackground())
        symbol.items.add(imageOf(addWhole(drawing), {1, 0, 0, 1, drawing.view().x, drawing.view().y}));
    else
        readChildren(symbol, root, inherited({}, root), {});
    records.add(recordOf(drawing.name(), typeOf(root), symbol.items));
}

std::string SymbolPack::addWhole(const Drawing& drawing)
{
    const std::string region = name + "/" + drawing.name() + ".png";
    pictures.addNamed(region, drawWhole(drawing, pixels));
    return region;
}

void SymbolPack::addStretched(const Drawing& drawing)
{
    const std::vector<double> grid = numbers(drawing.root(), "data-scale9", 4);
    Value record = recordOf(drawing.name(), "scale9", Value::list({imageOf(addWhole(drawing), {})}));
    record.set("rect", Value::record({{"x", grid[0] - drawing.view().x},
                                      {"y", grid[1] - drawing.view().y},
                                      {"width", grid[2]},
                                      {"height", grid[3]}}));
    records.add(record);
}

Value SymbolPack::recordOf(const std::string& path, const std::string& type, const Value& items)
{
    return Value::record({{"libraryName", path},
                          {"type", type},
                          {"frames", Value::list({Value::record({{"items", items}})})}});
}

void SymbolPack::readChildren(Symbol& symbol, pugi::xml_node element, const Style& style, const Place& place)
{
    // Loose shapes in a row make one picture together.
    std::vector<pugi::xml_node> loose;
    auto finishLoose = [&] {
        if (!loose.empty())
            addPicture(symbol, std::exchange(loose, {}), style, place);
    };
    for (pugi::xml_node child : element.children()) {
        if (isHelp(child))
            continue;
        const bool isLoose = std::string(child.name()) != "g" && !has(child, "data-name") &&
                             isDrawnOnly(child) && !has(child, "data-off") && get(child, "opacity") != "0";
        if (isLoose) {
            loose.push_back(child);
            continue;
        }
        finishLoose();
        readElement(symbol, child, style, place);
    }
    finishLoose();
}

void SymbolPack::readElement(Symbol& symbol, pugi::xml_node element, const Style& style, const Place& outer)
{
    Place place = outer;
    place.matrix = readTransform(get(element, "transform")).then(outer.matrix);
    if (has(element, "opacity"))
        place.alpha *= numbers(element, "opacity", 1)[0];

    const bool isNamed = has(element, "data-name");
    if (has(element, "data-anim"))
        addItem(symbol, referenceTo(get(element, "data-anim"), "animation"), element, place);
    else if (has(element, "data-use"))
        addPlaced(symbol, element, place);
    else if (has(element, "data-box"))
        addText(symbol, element, style, place);
    else if (has(element, "data-empty") || has(element, "data-kind") || (isNamed && !isDrawnOnly(element)))
        addContainer(symbol, element, style, place);
    else if (isDrawnOnly(element))
        addPicture(symbol, {element}, style, place);
    else
        readChildren(symbol, element, inherited(style, element), place);
}

void SymbolPack::addItem(Symbol& symbol, Value item, pugi::xml_node element, const Place& place)
{
    if (has(element, "data-name"))
        item.set("name", get(element, "data-name"));
    if (place.alpha != 1)
        item.set("alpha", place.alpha);
    if (!item["matrix"].isPresent() && place.matrix != Matrix())
        item.set("matrix", matrixToRecord(place.matrix));
    symbol.items.add(item);
}

std::string SymbolPack::pathOf(const Symbol& symbol, const std::string& part)
{
    const std::string path = symbol.path + "/" + part;
    const int count = pathCounts[path]++;
    return count == 0 ? path : path + "~" + std::to_string(count + 1);
}

void SymbolPack::addContainer(Symbol& symbol, pugi::xml_node element, const Style& style, const Place& place)
{
    Symbol inner{symbol.drawing,
                 pathOf(symbol, has(element, "data-name") ? get(element, "data-name") : "part"),
                 Value::list()};
    if (!has(element, "data-empty"))
        readChildren(inner, element, inherited(style, element), {});
    records.add(recordOf(inner.path, typeOf(element), inner.items));
    addItem(symbol, referenceTo(inner.path, typeOf(element)), element, place);
}

void SymbolPack::addPlaced(Symbol& symbol, pugi::xml_node element, const Place& place)
{
    const std::string used = get(element, "data-use");
    const Drawing& other = findSymbol(used);
    if (has(other.root(), "data-tile"))
        return addTile(symbol, element, other, place);
    if (has(other.root(), "data-scale9"))
        return addStretched(symbol, element, other, place);
    if (has(element, "data-size"))
        throw Fault("\"" + used + "\" has one size only");
    addItem(symbol, referenceTo(used, typeOf(other.root())), element, place);
}

// The corners keep their size in the space of the picture's parent: a container shrinks and enlarges them.
void SymbolPack::addStretched(Symbol& symbol, pugi::xml_node element, const Drawing& other,
                              const Place& place)
{
    const Rectangle& view = other.view();
    const std::vector<double> size = sizeOf(element, view);
    const Matrix own = {size[0] / view.width, 0, 0, size[1] / view.height, view.x, view.y};
    const Value picture = referenceTo(other.name(), typeOf(other.root()));
    if (std::abs(std::hypot(place.matrix.a, place.matrix.b) - 1) < 1e-3) {
        Place whole = place;
        whole.matrix = own.then(place.matrix);
        return addItem(symbol, picture, element, whole);
    }
    const std::string path = pathOf(symbol, other.name());
    picture.set("matrix", matrixToRecord(own));
    records.add(recordOf(path, "symbol", Value::list({picture})));
    addItem(symbol, referenceTo(path, "symbol"), element, place);
}

// A tile stays at its parent's origin: a container gives it a place.
void SymbolPack::addTile(Symbol& symbol, pugi::xml_node element, const Drawing& tile, const Place& place)
{
    const std::vector<double> size = sizeOf(element, tile.view());
    const std::string path = pathOf(symbol, tile.name());
    const Value item = tileOf(packOf(tile.name()) + "/" + tile.name() + ".png", size[0] - tile.view().width,
                              size[1] - tile.view().height);
    records.add(recordOf(path, "symbol", Value::list({item})));
    addItem(symbol, referenceTo(path, "symbol"), element, place);
}

void SymbolPack::addText(Symbol& symbol, pugi::xml_node element, const Style& style, const Place& place)
{
    const Style own = inherited(style, element);
    auto value = [&](const char* key, const char* otherwise) {
        auto found = own.find(key);
        return found == own.end() ? std::string(otherwise) : found->second;
    };
    const std::vector<double> box = numbers(element, "data-box", 4);
    const auto face = FACES.find(value("font-family", "Cantarell"));
    if (face == FACES.end())
        throw Fault("texts can't have the font " + value("font-family", ""));
    const std::string anchor = value("text-anchor", "start");

    Value item = Value::record({{"type", "text"},
                                {"face", face->second},
                                {"size", readNumber(value("font-size", "26"))},
                                {"fillColor", colorOf(value("fill", "#000000"))},
                                {"alignment", anchor == "middle" ? "center"
                                              : anchor == "end"  ? "right"
                                                                 : "left"},
                                {"width", box[2]},
                                {"height", box[3]}});
    if (has(element, "data-multiline"))
        item.set("isMultiline", true);
    if (has(element, "data-leading"))
        item.set("lineSpacing", numberOf(element, "data-leading"));
    const std::string stroke = value("stroke", "none");
    const double width = stroke == "none" ? 0 : readNumber(value("stroke-width", "1"));
    if (width > 0)
        item.set("filters", Value::list({Value::record({{"type", "GlowFilter"},
                                                        {"color", colorOf(stroke)},
                                                        {"alpha", 1},
                                                        {"blurX", width / 2},
                                                        {"blurY", width / 2},
                                                        {"strength", OUTLINE_STRENGTH},
                                                        {"quality", 1},
                                                        {"inner", false},
                                                        {"knockout", false}})}));
    item.set("matrix", matrixToRecord(Matrix{1, 0, 0, 1, box[0], box[1]}.then(place.matrix)));
    addItem(symbol, item, element, place);
}

void SymbolPack::addPicture(Symbol& symbol, const std::vector<pugi::xml_node>& shapes, const Style& style,
                            const Place& place)
{
    const pugi::xml_node first = shapes.front();
    // Several loose shapes keep their own places; a single element's place is the item's.
    Place whole = place;
    const bool isSingle = shapes.size() == 1;
    const bool isLoose = std::string(first.name()) != "g" && !has(first, "data-name") &&
                         get(first, "opacity") != "0" && !has(first, "data-off");
    Matrix own;
    if (isSingle && isLoose) {
        whole.matrix = readTransform(get(first, "transform")).then(place.matrix);
        if (has(first, "opacity"))
            whole.alpha *= numbers(first, "opacity", 1)[0];
    }
    Picture picture;
    if (isSingle && isPlainRectangle(first, style)) {
        const Rectangle area{numberOf(first, "x"), numberOf(first, "y"), numberOf(first, "width"),
                             numberOf(first, "height")};
        constexpr double FEW = 4;
        picture = drawExactly(symbol.drawing, markupOf(symbol.drawing, shapes, style, true),
                              {area.x, area.y, std::min(FEW, area.width), std::min(FEW, area.height)}, 1);
        own = Matrix{area.width / picture.width * pixels,   0,      0,
                     area.height / picture.height * pixels, area.x, area.y};
    } else {
        picture = drawTrimmed(symbol.drawing, markupOf(symbol.drawing, shapes, style, isSingle), pixels);
        own = Matrix{1, 0, 0, 1, picture.corner.x, picture.corner.y};
    }
    whole.matrix = own.then(whole.matrix);
    const std::string region = name + "/" + symbol.drawing.name() + "_" +
                               std::to_string(++pictureCounts[symbol.drawing.name()]) + ".png";
    const std::string stored = pictures.add(region, std::move(picture));
    addItem(symbol, imageOf(stored, {}), isSingle ? first : pugi::xml_node(), whole);
}

}
