/*
 * Keeps data sets and atlases by name and builds armatures with their pictures from them.
 * `buildArmature` finds the data and the atlas named like its set, and `build` makes one list of
 * pictures per slot. For a nested armature it goes through `buildNested` back into
 * `buildArmature`. The stack `building` is shared along this recursion: it stops cycles and names
 * the enclosing armature in the log.
 */
#include "platform/skeleton/ArmatureFactory.h"

#include "platform/base/Run.h"
#include "platform/display/AtlasDescription.h"
#include "platform/display/Image.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Looks up without inserting; a missing name gives an empty reference.
template <typename Map>
auto entry(const Map& map, std::string_view name)
{
    auto found = map.find(name);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

template <typename Map>
void erase(Map& map, std::string_view name)
{
    if (auto found = map.find(name); found != map.end())
        map.erase(found);
}

}

Ref<DataSet> ArmatureFactory::parse(const Value& data)
{
    auto set = make<DataSet>(data);
    sets[set->name()] = set;
    return set;
}

Ref<DataSet> ArmatureFactory::getDataSet(std::string_view name) const
{
    return entry(sets, name);
}

void ArmatureFactory::removeDataSet(std::string_view name)
{
    erase(sets, name);
}

Ref<TextureAtlas> ArmatureFactory::parseAtlas(const Value& description, Ref<Texture> sheet)
{
    std::optional<AtlasDescription> read = AtlasDescription::read(description);
    if (!read || !sheet) {
        logLine(read ? "atlas " + read->name + " has no sheet" : "no description of an atlas");
        return nullptr;
    }
    auto atlas = make<TextureAtlas>(std::move(sheet), *read);
    addAtlas(atlas, read->name);
    return atlas;
}

void ArmatureFactory::addAtlas(Ref<TextureAtlas> atlas, std::string_view name)
{
    atlases[std::string(name)] = std::move(atlas);
}

Ref<TextureAtlas> ArmatureFactory::getAtlas(std::string_view name) const
{
    return entry(atlases, name);
}

void ArmatureFactory::removeAtlas(std::string_view name)
{
    erase(atlases, name);
}

Ref<ArmatureData> ArmatureFactory::getArmatureData(std::string_view name) const
{
    // The map is sorted by name, so when two sets hold an armature of this name, the set that
    // sorts first wins. `buildArmature` searches in the same order.
    for (const auto& [setName, set] : sets)
        if (Ref<ArmatureData> data = set->find(name))
            return data;
    return nullptr;
}

Ref<Armature> ArmatureFactory::buildArmature(std::string_view name)
{
    // The name of the set is needed for the atlas. A nested armature comes through here too and so
    // uses the atlas of its own set, not that of the armature around it.
    for (const auto& [setName, set] : sets)
        if (Ref<ArmatureData> data = set->find(name))
            return build(data, getAtlas(setName).get());
    return nullptr;
}

Ref<Armature> ArmatureFactory::build(Ref<ArmatureData> data, const TextureAtlas* atlas)
{
    // If A holds B and B holds A, the stack is A, B when A is asked for again, and that inner A is
    // refused. The same armature may still appear twice side by side, because it is taken off the
    // stack when it is finished.
    if (std::ranges::count(building, data.get())) {
        logLine("armature " + data->name + " contains itself");
        return nullptr;
    }
    building.push_back(data.get());
    std::vector<std::vector<SlotPicture>> pictures;
    for (const SlotData& slot : data->slots) {
        pictures.emplace_back();
        // A picture that fails still adds an empty entry, because poses refer to pictures by their
        // number in this list.
        for (const PictureData& picture : slot.pictures)
            pictures.back().push_back(picture.isArmature ? buildNested(picture) : buildImage(picture, atlas));
        for (const SlotPicture& picture : pictures.back())
            if (picture.display)
                picture.display->setBlendMode(slot.blendMode);
    }
    building.pop_back();
    return make<Armature>(data, std::move(pictures));
}

SlotPicture ArmatureFactory::buildImage(const PictureData& picture, const TextureAtlas* atlas)
{
    Ref<Texture> texture = atlas ? atlas->getTexture(picture.name) : nullptr;
    if (!texture) {
        logLine("picture " + picture.name + " of armature " + building.back()->name + " not found");
        return {};
    }
    return {make<Image>(texture), nullptr};
}

SlotPicture ArmatureFactory::buildNested(const PictureData& picture)
{
    // The inner build has left the stack when this returns, so `building.back()` is the enclosing
    // armature again.
    Ref<Armature> armature = buildArmature(picture.name);
    if (!armature) {
        logLine("armature " + picture.name + " in armature " + building.back()->name + " not found");
        return {};
    }
    // Started here because the enclosing armature passes on time but does not start a label.
    armature->animation().play();
    return {Ref<DisplayObject>(&armature->display()), armature};
}

}
