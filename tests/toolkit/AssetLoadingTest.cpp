/*
 * Loads art from a temporary installation and checks what the resource manager keeps, skips and
 * frees. A test ships files to the folder, hands the manager a batch and runs the loop until the
 * batch reports back; then it asks the shared asset manager or the armature factory for the
 * result. The names of finished batches and their progress are recorded in the fixture, so the
 * order of the reports can be compared.
 */
#include "core/assets/ResourceManager.h"
#include "core/buildSettings/BuildSettings.h"
#include "global/Settings.h"
#include "platform/data/Amf3.h"
#include "platform/data/PictureEncoder.h"
#include "platform/display/AssetManager.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "resources/Resources.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/TestFolder.h"

#include <gmock/gmock.h>

#include <fstream>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// An installation whose art the test writes.
class AssetLoading : public AppTest {
protected:
    AssetLoading()
    {
        // The folder has to be set before the restart, so that the app starts with it. The shared
        // resources are set up before the manager is made.
        facts.applicationFolder = installed.path;
        restart();
        make<BuildSettings>();
        Resources::init(make<AssetManager>());
        manager = make<ResourceManager>();
    }

    void ship(const std::string& path, std::string_view content)
    {
        // Files are looked for below "swf", so the tests can name them as the manager does.
        std::filesystem::path file = installed.path / "swf" / path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file, std::ios::binary) << content;
    }
    void shipSheet(const std::string& path)
    {
        // Ten by ten pixels of four bytes make the 400 bytes, all of them full.
        ship(path, textOf(PictureEncoder::png(10, 10, Bytes(400, 255))));
    }
    // Armatures "bird0", "bird1" … that show one picture, without the sheet.
    void shipBirds(int count)
    {
        Value armatures = Value::list();
        for (int i = 0; i < count; ++i) {
            // Bone 0 is the single bone of the armature. The picture "feather" is only named here
            // and has to be found through a sheet's description.
            Value slot = Value::record({{"name", "body"}, {"bone", 0}});
            slot.set("pictures", Value::list({Value::record({{"name", "feather"}})}));
            armatures.add(Value::record({{"name", "bird" + std::to_string(i)},
                                         {"bones", Value::list({Value::record({{"name", "body"}})})},
                                         {"slots", Value::list({slot})}}));
        }
        ship("anims/birds_ske.amf",
             textOf(Amf3::encode(Value::record({{"name", "birds"}, {"armature", armatures}}))));
        ship("anims/birds_tex.json", R"({"name": "birds", "SubTexture": [
             {"name": "feather", "x": 0, "y": 0, "width": 10, "height": 10}]})");
    }

    Ref<ResourceLoader> batch(std::vector<ResourceEntry> files, const std::string& name,
                              std::vector<std::string> sets = {})
    {
        ResourceLoaderOptions options;
        options.animNames = std::move(sets);
        options.onProgress = Callback([this](double part) { progress.push_back(part); });
        // The name is captured by value, because the callback may run long after this function has
        // returned.
        options.onLoad = Callback([this, name] { told.push_back(name); });
        return make<ResourceLoader>(std::move(files), options);
    }
    void load(std::vector<ResourceEntry> files, std::vector<std::string> sets = {})
    {
        // Starts the count afresh, so that waiting for one report means this batch and not an
        // earlier one.
        told.clear();
        manager->load(batch(std::move(files), "loaded", std::move(sets)));
        waitFor(1);
    }
    void waitFor(size_t count)
    {
        // The limit ends the wait for a batch that never reports. The assertion leaves only this
        // helper, so the calling test goes on.
        ASSERT_TRUE(runtime->loop().runUntil([&] { return told.size() == count; }, 10));
    }
    static bool showsPicture(const std::string& armature)
    {
        Ref<Armature> built = Resources::getFactory().buildArmature(armature);
        // An armature can be built without its picture, so the slot's display is what shows that
        // the sheet was found.
        return built && built->getSlot("body")->display();
    }

    // Listed before any test ships a file, so sheets that are added later are not in it.
    const std::vector<ResourceEntry> birds = ResourcesList::skeletalSet("anims", "birds");
    TestFolder installed;
    Ref<ResourceManager> manager;
    std::vector<std::string> told;
    std::vector<double> progress;
};

TEST_F(AssetLoading, OneBatchAtATimeAndNoFileTwice)
{
    ship("a.json", "1");
    ship("b.json", "2");
    // While locked, the manager only queues, so all three batches are waiting when loading starts.
    manager->lock();
    manager->load(batch({{"a.json"}}, "a"));
    manager->load(batch({{"a.json"}}, "the same"));
    manager->load(batch({{"b.json"}, {"a.json"}}, "b"));
    play(0.1);
    EXPECT_FALSE(Resources::getAssetManager().getObject("a").isPresent());
    manager->unlock();
    waitFor(2);
    // The batch that repeats a waiting one is dropped and never reports. The last batch reports
    // although one of its files was already loaded by the first.
    EXPECT_THAT(told, ElementsAre("a", "b"));

    ship("a.json", "3");
    progress.clear();
    // With everything loaded, the batch reports inside this very call, without progress. The
    // object stays 1 although the file now holds 3.
    manager->load(batch({{"a.json"}}, "at once"));
    EXPECT_THAT(told, ElementsAre("a", "b", "at once"));
    EXPECT_THAT(progress, IsEmpty());
    EXPECT_EQ(Resources::getAssetManager().getObject("a").toInt(), 1);

    manager->unload({{"a.json"}});
    // Unloading a file that is already gone must change nothing.
    manager->unload({{"a.json"}});
    EXPECT_FALSE(manager->isPartLoaded("a.json"));
    load({{"a.json"}});
    // Only after the unload is the file read anew, which brings the 3.
    EXPECT_EQ(Resources::getAssetManager().getObject("a").toInt(), 3);
}

TEST_F(AssetLoading, SkeletalSetsAreParsedInPieces)
{
    shipBirds(130);
    shipSheet("anims/birds_tex.png");
    // The second round shows that unloading removes all the pieces, so that the same set can be
    // loaded again.
    for (int round = 1; round <= 2; ++round) {
        load(birds, {"birds"});
        std::vector<size_t> sizes;
        for (const auto& [name, set] : Resources::getFactory().dataSets())
            sizes.push_back(set->armatures().size());
        // Armatures are parsed in groups of at most 60, so 130 of them make 60 + 60 + 10. The
        // last, bird129, sits in the third group and must still find its picture.
        EXPECT_THAT(sizes, ElementsAre(60, 60, 10));
        EXPECT_TRUE(showsPicture("bird129"));
        // The raw bytes are let go once they have been parsed.
        EXPECT_FALSE(Resources::getAssetManager().getByteArray("birds").isPresent());
        EXPECT_EQ(progress.back(), 1);

        manager->unload(birds);
        EXPECT_THAT(Resources::getFactory().dataSets(), IsEmpty());
    }
}

TEST_F(AssetLoading, ASetMayFillSeveralSheets)
{
    shipBirds(1);
    ship("anims/birds_tex_1.json", R"({"name": "birds", "SubTexture": [
         {"name": "feather", "x": 0, "y": 0, "width": 10, "height": 10}]})");
    // The first sheet has only a beak, so the feather that bird0 shows must come from the second.
    ship("anims/birds_tex.json", R"({"name": "birds", "SubTexture": [
         {"name": "beak", "x": 0, "y": 0, "width": 5, "height": 5}]})");
    shipSheet("anims/birds_tex.png");
    shipSheet("anims/birds_tex_1.png");
    // Asked for again now that both sheets are shipped: one skeleton file, two descriptions and
    // two pictures make five.
    const std::vector<ResourceEntry> files = ResourcesList::skeletalSet("anims", "birds");
    EXPECT_EQ(files.size(), 5u);
    load(files, {"birds"});
    EXPECT_TRUE(showsPicture("bird0"));
}

TEST_F(AssetLoading, AFileThatFailedIsAskedForAgain)
{
    shipBirds(1);
    load(birds, {"birds"});
    // The batch still reports its end although the sheet is missing. Only the missing file counts
    // as not loaded, so a later batch asks for that one alone.
    EXPECT_FALSE(manager->isPartLoaded("anims/birds_tex.png"));
    EXPECT_TRUE(manager->isPartLoaded("anims/birds_tex.json"));
    EXPECT_TRUE(manager->isPartLoaded("anims/birds_ske.amf"));
    EXPECT_FALSE(showsPicture("bird0"));

    // The data has been parsed, only the sheet is new.
    shipSheet("anims/birds_tex.png");
    load(birds, {"birds"});
    EXPECT_TRUE(showsPicture("bird0"));
}

TEST_F(AssetLoading, TheFirstSymbolOfANameStays)
{
    // Builds a symbol list of one entry, which is entered under both its class name and its
    // library name.
    auto symbols = [](const char* type) {
        Value record = Value::record({{"className", "Tab"}, {"libraryName", "tab"}, {"type", type}});
        return std::string(textOf(Amf3::encode(Value::list({record}))));
    };
    ship("gui/one_symbols", symbols("symbol"));
    ship("gui/two_symbols", symbols("button"));
    ship("gui/broken_symbols", "\xFF");
    // The unreadable file comes first, to show that the files after it are still taken in. Of the
    // two lists, the earlier one wins for both names, so the type stays "symbol".
    load({{"gui/broken_symbols"}, {"gui/one_symbols"}, {"gui/two_symbols"}});
    for (const char* name : {"Tab", "tab"})
        EXPECT_EQ(Resources::getAssetManager().getObject(name)["type"].toText(), "symbol");
}

}
}
