/*
 * Gives a screen test its own art and font, so that no real resources are needed. The constructor
 * sets up the asset manager, two plain textures and the skeletons' clock; after that the add
 * methods turn short JSON texts into symbols and armatures. Resources::init has to come first,
 * because the textures and symbols go into the manager it receives.
 */
#include "tests/toolkit/ToolkitTest.h"

#include "platform/data/Json.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Fonts.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "platform/skeleton/SkeletalClock.h"
#include "resources/Resources.h"
#include "tests/kit/FixedFont.h"

namespace quenbrook {

ToolkitTest::ToolkitTest()
{
    Resources::init(make<AssetManager>());
    Resources::getAssetManager().addTexture("dot.png", Texture::fromColor(10, 10, 0xFF0000));
    Resources::getAssetManager().addTexture("wide.png", Texture::fromColor(64, 20, 0x00FF00));
    Fonts::add(fixedFont());
    // Ties the skeletons to the stage's frames, so the steps of a test move animations along with
    // everything else.
    stage().addEventListener(Stage::ENTER_FRAME, Callback([] { SkeletalClock::current().advanceTime(); }));
    // The first frame after the start lasts no longer than an ordinary one.
    step();
}

void ToolkitTest::addSymbol(const std::string& name, const std::string& record)
{
    Resources::getAssetManager().addObject(name, Json::parse(record).value());
}

void ToolkitTest::addArmatures(const std::string& armatures)
{
    ArmatureFactory& factory = Resources::getFactory();
    // Counting the sets already there gives each a name of its own, "set0" in an empty factory.
    // The data and the atlas must carry the same name to be matched.
    std::string name = "set" + std::to_string(factory.dataSets().size());
    factory.parse(Json::parse(R"({"name": ")" + name + R"(", "armature": [)" + armatures + "]}").value());
    factory.parseAtlas(Json::parse(R"({"name": ")" + name + R"(", "SubTexture": [
                           {"name": "dot", "x": 0, "y": 0, "width": 10, "height": 10}]})")
                           .value(),
                       Texture::fromColor(10, 10, 0xFFFFFF));
}

// The labels are pasted between square brackets, so several records are passed with commas between
// them and without brackets of their own.
void ToolkitTest::addArmature(const std::string& name, const std::string& labels)
{
    addArmatures(R"({"name": ")" + name + R"(", "bones": [{"name": "body"}],
                     "slots": [{"name": "body", "bone": 0, "pictures": [{"name": "dot"}]}],
                     "labels": [)" +
                 labels + "]}");
}

}
