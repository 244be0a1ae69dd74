/*
 * Turns symbol records into display objects. getDisplayObjectByData looks at a record's type and
 * path: a path to a symbol or animation goes to placed(), which builds that one by name and lays
 * this record's name, alpha and matrix over it; records with their own contents go to a builder
 * for their type. container() calls back into getDisplayObjectByData for its children, so a symbol
 * tree is built depth first. The replacement table and the button factory are shared state, so a
 * change counts for what is built afterwards.
 */
#include "swfParser/SpriteCreator.h"

#include "customDisplayObjects/ButtonClip.h"
#include "customDisplayObjects/ClipImage.h"
#include "customDisplayObjects/ClipText.h"
#include "platform/base/Numbers.h"
#include "platform/display/AssetManager.h"
#include "platform/display/MeshBatch.h"
#include "resources/MissingArt.h"
#include "resources/Resources.h"
#include "swfParser/Builders.h"
#include "swfParser/ElementType.h"

#include <set>

namespace quenbrook {

namespace {

PerRun<std::map<std::string, std::string>> changed;
PerRun<std::function<Ref<Clip>()>> makeButton{
    [] { return std::function<Ref<Clip>()>([] { return make<ButtonClip>(); }); }};

// A strong glow is an outline.
constexpr double strongestGlow = 5;

// Distance-field texts stand a little larger than their box in the layout.
constexpr double textMargin = 2;

std::string textIn(const Value& data, const char* key)
{
    return data[key].text().value_or("");
}

// Later frames are not read, so a symbol is built as it stands in its first.
std::vector<Value> firstFrame(const Value& data)
{
    return data["frames"][0]["items"].values();
}

Matrix matrixOf(const Value& matrix)
{
    if (!matrix.isPresent())
        return {};
    return {matrix["a"].toReal(), matrix["b"].toReal(),  matrix["c"].toReal(),
            matrix["d"].toReal(), matrix["tx"].toReal(), matrix["ty"].toReal()};
}

// Names that belong to every container and lead to no member.
bool isProperty(const std::string& name)
{
    static const std::set<std::string> properties = {
        "alpha",     "blendMode", "filter",   "height", "mask",   "name",   "numChildren", "parent", "pivotX",
        "pivotY",    "root",      "rotation", "scale",  "scaleX", "scaleY", "skewX",       "skewY",  "stage",
        "touchable", "visible",   "width",    "x",      "y"};
    return properties.contains(name);
}

// Sets just what the record has, so that a placement without an alpha keeps the one its symbol was
// built with.
void applyDefaults(DisplayObject& object, const Value& data)
{
    if (std::string name = textIn(data, "name"); !name.empty())
        object.setName(name);
    if (data["alpha"].isPresent())
        object.setAlpha(data["alpha"].toReal());
}

void applyMatrix(DisplayObject& object, const Value& data)
{
    if (data["matrix"].isPresent())
        object.setTransformationMatrix(matrixOf(data["matrix"]));
    auto* text = dynamic_cast<TextField*>(&object);
    if (!text)
        return;
    // Runs with or without a matrix. A styled text grows by 2 on each side: a box at (10, 5) of
    // 100 by 20 ends at (8, 3) with 104 by 24. A text without a style is moved to whole
    // coordinates instead.
    if (text->style()) {
        text->moveTo({text->x() - textMargin, text->y() - textMargin});
        text->setWidth(text->width() + 2 * textMargin);
        text->setHeight(text->height() + 2 * textMargin);
    } else {
        text->moveTo({double(nearest(text->x())), double(nearest(text->y()))});
    }
}

Ref<ClipImage> newImage(const std::string& textureName, Smoothing smoothing)
{
    Ref<Texture> texture = Resources::getAssetManager().getTexture(textureName);
    // A missing texture is reported but doesn't throw, unlike a missing symbol: one of 1 by 1
    // takes its place, so the rest of the symbol is still built.
    if (!texture) {
        MissingArt::report("texture " + textureName + " not found!");
        texture = Texture::fromColor(1, 1, 0, 0);
    }
    auto image = make<ClipImage>(texture);
    image->setSmoothing(smoothing);
    return image;
}

Smoothing smoothingOf(const Value& data)
{
    return data["smoothing"].isSet() ? Smoothing::Bilinear : Smoothing::None;
}

Ref<DisplayObject> image(const Value& data)
{
    Ref<ClipImage> image = newImage(textIn(data, "path"), smoothingOf(data));
    applyDefaults(*image, data);
    applyMatrix(*image, data);
    return image;
}

// Repeats from its parent's origin; the matrix only tells the size.
Ref<ClipImage> tiledImage(const Value& data)
{
    Ref<ClipImage> image = newImage(textIn(data, "path"), smoothingOf(data));
    Matrix size = matrixOf(data["matrix"]);
    image->setTileGrid(Rectangle());
    // A texture 64 wide with a = 20 and tx = 50 makes 64 + 20 / 10 * 50 = 164. Here tx and ty go
    // into the size and don't move the image.
    image->setWidth(image->texture()->width() + size.a / 10 * size.tx);
    image->setHeight(image->texture()->height() + size.d / 10 * size.ty);
    return image;
}

// The matrix is a parameter because a mesh batch passes that of the placement, while a single
// image uses the record's own.
Ref<ClipImage> scale9Image(const Value& data, const Value& matrix)
{
    std::vector<Value> items = firstFrame(data);
    Ref<ClipImage> image = newImage(items.empty() ? "" : textIn(items.front(), "path"), Smoothing::Bilinear);
    const Value rect = data["rect"];
    if (rect.isPresent())
        image->setScale9Grid(Rectangle{rect["x"].toReal(), rect["y"].toReal(), rect["width"].toReal(),
                                       rect["height"].toReal()});
    image->setTransformationMatrix(matrixOf(matrix));
    return image;
}

// One effect at a time: the last one counts.
void applyFilters(TextStyle& style, const Value& filters, double fontSize)
{
    for (const Value& filter : filters.values()) {
        std::string type = textIn(filter, "type");
        int color = filter["color"].toInt();
        double alpha = filter["alpha"].toReal();
        // A glow with a strength of exactly 5 is still a glow. The blur of an outline is taken
        // relative to the font size: blurX 4 at size 20 gives 0.2.
        if (type == "DropShadowFilter")
            style.setDropShadow(0.1, filter["distance"].toReal(), filter["distance"].toReal(), color, alpha);
        else if (type == "GlowFilter" && filter["strength"].toReal() > strongestGlow)
            style.setOutline(filter["blurX"].toReal() / fontSize, color, alpha);
        else if (type == "GlowFilter")
            style.setGlow(filter["blurX"].toReal(), color, alpha);
    }
}

TextFormat formatOf(const Value& data)
{
    TextFormat format;
    format.font = textIn(data, "face");
    format.size = data["size"].toReal();
    format.color = data["fillColor"].toInt();
    std::string alignment = textIn(data, "alignment");
    format.horizontalAlign = alignment == "center"  ? HorizontalAlign::Center
                             : alignment == "right" ? HorizontalAlign::Right
                                                    : HorizontalAlign::Left;
    // Line spacing counts just for multiline texts; otherwise the format's own leading stays.
    if (data["isMultiline"].isSet() && data["lineSpacing"].isSet())
        format.leading = data["lineSpacing"].toReal();
    return format;
}

TextStyle newStyle(const TextFormat& format)
{
    TextStyle style;
    style.softness = (*SpriteCreator::softnesBySizeFunc)(format.size);
    return style;
}

Ref<DisplayObject> textField(const Value& data)
{
    TextFormat format = formatOf(data);
    auto text = make<ClipText>(data["width"].toInt(), data["height"].toInt(), "", format);
    // The style has to be set before applyMatrix, which asks for it to choose between the margin
    // and whole coordinates.
    if (*SpriteCreator::IS_DTF) {
        TextStyle style = newStyle(format);
        applyFilters(style, data["filters"], format.size);
        text->setStyle(style);
    }
    // A record that says nothing keeps the wrapping that ClipText starts with; one that says no
    // turns it off.
    if (data["isMultiline"].isPresent())
        text->setWordWrap(data["isMultiline"].isSet());
    applyMatrix(*text, data);
    applyDefaults(*text, data);
    return text;
}

Ref<DisplayObject> container(Ref<Clip> clip, const Value& data)
{
    for (const Value& item : firstFrame(data)) {
        Ref<DisplayObject> child = SpriteCreator::getDisplayObjectByData(item);
        if (!child)
            continue;
        clip->addChild(child);
        std::string name = textIn(item, "name");
        // With duplicate names the first child becomes the member; later ones are shown but can't
        // be reached as members.
        if (!name.empty() && !clip->hasMember(name) && !isProperty(name))
            clip->setMember(name, child);
    }
    // The record's name and alpha are not applied here; placed() does that for the record that
    // uses the symbol.
    applyMatrix(*clip, data);
    return clip;
}

Ref<DisplayObject> placed(const Value& data, const std::string& path)
{
    Ref<DisplayObject> object = textIn(data, "type") == ElementType::ANIMATION
                                    ? Ref<DisplayObject>($anim(path))
                                    : $displayObject(path, textIn(data, "name"));
    if (object) {
        applyDefaults(*object, data);
        applyMatrix(*object, data);
    }
    return object;
}

}

Ref<DisplayObject> SpriteCreator::getDisplayObjectByData(const Value& data, const std::string& clipName)
{
    std::string type = textIn(data, "type");
    std::string path = textIn(data, "path");
    // Must come before the choice by type: an item of type symbol with a path has its contents in
    // the symbol of that name. For bitmaps the path names a texture, so they go on to their
    // builders.
    if (!path.empty() && type != ElementType::IMAGE && type != ElementType::TILED_IMAGE)
        return placed(data, path);
    // The name of the placement decides: one that starts with mesh_ asks for a single batch
    // instead of a tree of children.
    if (type == ElementType::SPRITE)
        return clipName.starts_with("mesh_") ? Ref<DisplayObject>(getMeshBatch(data))
                                             : container(make<Clip>(), data);
    if (type == ElementType::BUTTON)
        return container((*makeButton)(), data);
    if (type == ElementType::IMAGE)
        return image(data);
    if (type == ElementType::TILED_IMAGE)
        return tiledImage(data);
    if (type == ElementType::SPRITE_SCALE9)
        return scale9Image(data, data["matrix"]);
    if (type == ElementType::TEXT_FIELD)
        return textField(data);
    return nullptr;
}

// Flattens a symbol into one batch. Bitmaps, tiled bitmaps and nested symbols are taken; items of
// other types, such as texts and buttons, are passed over, and no child becomes a member.
Ref<MeshBatch> SpriteCreator::getMeshBatch(const Value& data)
{
    auto batch = make<MeshBatch>();
    std::map<std::string, Ref<ClipImage>> images;
    for (const Value& item : firstFrame(data)) {
        std::string type = textIn(item, "type");
        std::string path = textIn(item, "path");
        if (type == ElementType::IMAGE) {
            // One image per path serves all its placements; the matrix goes with each call
            // instead.
            Ref<ClipImage>& image = images[path];
            if (!image)
                image = newImage(path, Smoothing::Bilinear);
            batch->addMesh(*image, matrixOf(item["matrix"]));
        } else if (type == ElementType::TILED_IMAGE) {
            // No matrix goes along, as tiledImage has already used it for the size.
            batch->addMesh(*tiledImage(item));
        } else if (type == ElementType::SPRITE) {
            Value symbol = $clipData(path);
            if (!symbol.isPresent())
                throw std::runtime_error(path + " not found!");
            // A scale9 image takes the placement's matrix itself; other symbols become a batch of
            // their own, which is added with that matrix.
            if (textIn(symbol, "type") == ElementType::SPRITE_SCALE9)
                batch->addMesh(*scale9Image(symbol, item["matrix"]));
            else
                batch->addMesh(*getMeshBatch(symbol), matrixOf(item["matrix"]));
        }
    }
    return batch;
}

Ref<TextField> SpriteCreator::newTextField(double width, double height, std::string text, TextFormat format)
{
    auto field = make<TextField>(cut(width), cut(height), std::move(text), format);
    if (*IS_DTF)
        field->setStyle(newStyle(format));
    return field;
}

void SpriteCreator::setButtonClass(std::function<Ref<Clip>()> make)
{
    *makeButton = std::move(make);
}

void SpriteCreator::setChanged(std::map<std::string, std::string> table)
{
    *changed = std::move(table);
}

// New entries win over old ones of the same name and the other old ones stay, while setChanged
// drops the whole former table.
void SpriteCreator::addChanged(const std::map<std::string, std::string>& table)
{
    for (const auto& [name, replacement] : table)
        (*changed)[name] = replacement;
}

const std::map<std::string, std::string>& SpriteCreator::getChanged()
{
    return *changed;
}

const std::string& SpriteCreator::replaced(const std::string& name)
{
    // Takes one step: with a to b and b to c, a gives b. The result refers to the argument or to
    // the table, so copy it before either changes or goes away, as $displayObject does.
    auto found = changed->find(name);
    return found == changed->end() ? name : found->second;
}

}
