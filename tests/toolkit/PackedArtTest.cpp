/*
 * Loads the built art from disk and builds everything in it, so that a broken animation or symbol
 * shows up by name. The constructor sorts the files by their endings: skeletons go to the armature
 * factory, symbol lists and particle configs to the asset manager. The tests then play each label
 * and build each symbol. Problems that don't throw are found in the list of missing art and in the
 * log lines gathered by the fixture.
 */
#include "customDisplayObjects/ClipAnim.h"
#include "platform/data/Amf3.h"
#include "platform/data/Json.h"
#include "platform/display/AssetManager.h"
#include "platform/display/AtlasDescription.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "resources/MissingArt.h"
#include "resources/Resources.h"
#include "swfParser/Builders.h"
#include "swfParser/SpriteCreator.h"
#include "tests/toolkit/ToolkitTest.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <sstream>

using namespace quenbrook;
using testing::IsEmpty;

namespace {

// The folder is made by the build and must exist beforehand, as the directory iterator throws when
// it doesn't.
const std::string ART = PROJECT_ROOT "/build/assets/swf/";

std::string read(const std::string& path)
{
    // Binary mode keeps the AMF bytes unchanged. A file that can't be opened gives an empty
    // string, not an error.
    std::ostringstream content;
    content << std::ifstream(path, std::ios::binary).rdbuf();
    return content.str();
}

// The art as the build packs it. Only names and places count here, so its sheets stay unread.
class PackedArtTest : public ToolkitTest {
protected:
    PackedArtTest()
    {
        *SpriteCreator::IS_DTF = true;
        runtime->scope().onLogLine = [this](const std::string& line) { lines.push_back(line); };
        for (const auto& file : std::filesystem::recursive_directory_iterator(ART)) {
            std::string path = file.path().string();
            if (path.ends_with("_ske.amf"))
                addSet(path.substr(0, path.size() - std::string_view("_ske.amf").size()));
            else if (path.ends_with("_symbols"))
                addPack(path);
            else if (path.ends_with(".pex"))
                assets.addXml(file.path().stem().string(), XmlElement::parse(read(path)));
        }
    }

    void addSet(const std::string& path)
    {
        ArmatureFactory& factory = Resources::getFactory();
        Ref<DataSet> set = factory.parse(Amf3::decode(bytesOf(read(path + "_ske.amf"))).value());
        // The atlas is added under the name of its set, which ties the two together.
        factory.addAtlas(factory.parseAtlas(Json::parse(read(path + "_tex.json")).value(), sheet),
                         set->name());
    }

    void addPack(const std::string& path)
    {
        // Only the word "symbols" is cut off, so "gui_symbols" becomes "gui_0.xml" with its
        // underscore kept.
        std::string atlas = path.substr(0, path.size() - std::string_view("symbols").size()) + "0.xml";
        assets.addTextureAtlas(
            atlas, make<TextureAtlas>(sheet, AtlasDescription::read(XmlElement::parse(read(atlas))).value()));
        for (const Value& symbol : Amf3::decode(bytesOf(read(path))).value().values()) {
            names.push_back(symbol["libraryName"].toText());
            assets.addObject(names.back(), symbol);
        }
    }

    AssetManager& assets = Resources::getAssetManager();
    // One pixel stands in for each sheet; the regions come from the descriptions.
    Ref<Texture> sheet = Texture::fromColor(1, 1, 0);
    std::vector<std::string> names;
    std::vector<std::string> lines;
};

TEST_F(PackedArtTest, EveryAnimationPlaysEachLabelToItsEnd)
{
    // Without this check an empty folder would pass, as the loops would have nothing to do.
    ASSERT_FALSE(Resources::getFactory().dataSets().empty());
    for (const auto& [setName, set] : Resources::getFactory().dataSets())
        for (const auto& [name, data] : set->armatures()) {
            Ref<ClipAnim> clip = stage().addChild($anim(name));
            for (const LabelData& label : data->labels) {
                clip->gotoAndPlay(label.name, 1);
                // Four steps of a third cover 4/3 of the label, so rounding can't leave it just
                // short of its end.
                for (int i = 0; i < 4; ++i)
                    clip->advanceTime(label.seconds / 3);
                EXPECT_FALSE(clip->isPlaying()) << name << " " << label.name;
            }
            clip->dispose();
        }
    EXPECT_THAT(MissingArt::lines(), IsEmpty());
    EXPECT_THAT(lines, IsEmpty());
}

TEST_F(PackedArtTest, EverySymbolIsBuilt)
{
    ASSERT_FALSE(names.empty());
    for (const std::string& name : names)
        EXPECT_NO_THROW($displayObject(name)) << name;
    // A missing texture is noted here without an exception, so the check in the loop alone
    // wouldn't find it.
    EXPECT_THAT(MissingArt::lines(), IsEmpty());
    EXPECT_THAT(lines, IsEmpty());
}

}
