#pragma once

#include "platform/display/TextureAtlas.h"
#include "platform/skeleton/Armature.h"
#include "platform/skeleton/DataSet.h"

namespace quenbrook {

// Holds the data of all armatures and their pictures, and builds armatures from them. Each set takes its
// pictures from the atlas of the same name. What is removed or replaced stays with the armatures that
// were built from it.
class ArmatureFactory {
public:
    // Registered under the name that the data holds.
    Ref<DataSet> parse(const Value& data);
    Ref<DataSet> getDataSet(std::string_view name) const;
    void removeDataSet(std::string_view name);
    const std::map<std::string, Ref<DataSet>, std::less<>>& dataSets() const { return sets; }

    // Registered under the name that the description holds; `addAtlas` gives it further ones. None when it
    // describes no atlas or there is no sheet.
    Ref<TextureAtlas> parseAtlas(const Value& description, Ref<Texture> sheet);
    void addAtlas(Ref<TextureAtlas> atlas, std::string_view name);
    Ref<TextureAtlas> getAtlas(std::string_view name) const;
    void removeAtlas(std::string_view name);

    // Both look through all sets and give none when there is no such armature.
    Ref<ArmatureData> getArmatureData(std::string_view name) const;
    Ref<Armature> buildArmature(std::string_view name);

private:
    Ref<Armature> build(Ref<ArmatureData> data, const TextureAtlas* atlas);
    SlotPicture buildImage(const PictureData& picture, const TextureAtlas* atlas);
    SlotPicture buildNested(const PictureData& picture);

    std::map<std::string, Ref<DataSet>, std::less<>> sets;
    std::map<std::string, Ref<TextureAtlas>, std::less<>> atlases;
    // Outermost first: an armature that contains itself would never end.
    std::vector<const ArmatureData*> building;
};

}
