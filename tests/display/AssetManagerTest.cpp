/*
 * Writes small files into a folder of its own, lets the asset manager load them and checks what
 * arrives under which name. The fixture makes that folder the application's folder, against which
 * the queued locations are resolved. Loading goes on in the runtime's loop, so a test writes its
 * files, enqueues them and then runs the loop until the manager is idle. Lines logged meanwhile
 * are collected, because a file that fails is named there while the rest of the queue goes on.
 */
#include "platform/display/AssetManager.h"
#include "platform/data/PictureEncoder.h"
#include "platform/sound/Sound.h"
#include "tests/kit/AppTest.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

using namespace quenbrook;

namespace {

Facts artIn(const std::string& folder)
{
    Facts facts;
    facts.applicationFolder = folder;
    return facts;
}

struct AssetManagerTest : AppTest {
    // The base is built before the member that holds the folder, so the path has to come from a
    // static function.
    AssetManagerTest() : AppTest(artIn(folderOfTest()))
    {
        runtime->scope().onLogLine = [this](const std::string& line) { log.push_back(line); };
        std::filesystem::create_directories(folder);
    }
    ~AssetManagerTest() override { std::filesystem::remove_all(folder); }

    // The process number keeps test programs that run side by side out of each other's files.
    static std::string folderOfTest() { return testing::TempDir() + "assets_" + std::to_string(getpid()); }

    void write(const std::string& name, std::string_view content)
    {
        // The stream is a temporary, so the file is closed and complete when the statement ends.
        std::ofstream(folder + "/" + name, std::ios::binary) << content;
    }

    // 8 × 4 pixels: the left half is solid.
    void writeHalfSolidPicture(const std::string& name)
    {
        Bytes rgba;
        // i % 8 is the column: 0 to 3 are opaque, 4 to 7 are empty.
        for (int i = 0; i < 32; ++i)
            rgba.insert(rgba.end(), {200, 100, 50, static_cast<uint8_t>(i % 8 < 4 ? 255 : 0)});
        write(name, textOf(PictureEncoder::png(8, 4, rgba)));
    }

    // What was reported until the queue ended.
    std::vector<double> load()
    {
        std::vector<double> progress;
        assets->loadQueue(Callback([&](double part) { progress.push_back(part); }));
        // Nothing may be reported while loadQueue() itself still runs.
        EXPECT_TRUE(progress.empty());
        EXPECT_TRUE(runtime->loop().runUntil([&] { return !assets->isLoading(); }, 10));
        step();
        return progress;
    }

    std::string folder = folderOfTest();
    std::vector<std::string> log;
    Ref<AssetManager> assets = make<AssetManager>();
};

}

TEST_F(AssetManagerTest, LoadsAQueueWithABrokenFile)
{
    write("hud_0.xml", R"(<TextureAtlas imagePath="hud_0.png" scale="2">
        <SubTexture name="hud/a.png" x="2" y="0" width="4" height="4"/></TextureAtlas>)");
    writeHalfSolidPicture("hud_0.png");
    write("broken.png", "no picture");
    write("set_tex.json", R"({"name": "set", "SubTexture": []})");
    write("hud_symbols", "\x01\x02");
    write("click.mp3", "sound");
    // A folder can't be read as a file, so it has to end up in the log like the broken picture.
    std::filesystem::create_directories(folder + "/folder");

    assets->enqueue("folder");
    // The atlas comes before its sheet, so the order in the queue must not matter. What follows
    // the question mark belongs neither to the file's name nor to the asset's.
    assets->enqueue("hud_0.xml?v=3");
    assets->enqueue("broken.png");
    assets->enqueue("hud_0.png");
    assets->enqueue("set_tex.json", "set_texture");
    assets->enqueue("hud_symbols?v=1");
    assets->enqueue("click.mp3");
    // This leads out of the application's folder and is refused.
    assets->enqueue("../outside.png");
    std::vector<double> progress = load();

    ASSERT_FALSE(progress.empty());
    EXPECT_EQ(progress.back(), 1);
    // The end is reported once, even though some files failed.
    EXPECT_EQ(std::count(progress.begin(), progress.end(), 1.0), 1);
    EXPECT_TRUE(std::is_sorted(progress.begin(), progress.end()));
    EXPECT_THAT(log,
                testing::IsSupersetOf({testing::HasSubstr("broken.png"), testing::HasSubstr("outside.png"),
                                       testing::HasSubstr("folder")}));

    // The atlas tells how many pixels its sheet has for a unit.
    EXPECT_EQ(assets->getTexture("hud_0")->width(), 4);
    Ref<Texture> region = assets->getTexture("hud/a.png");
    ASSERT_TRUE(region);
    // The place in the atlas, 2, 0, 4, 4 in pixels, is divided by the scale of 2.
    EXPECT_EQ(region->regionInSheet(), (Rectangle{1, 0, 2, 2}));
    EXPECT_EQ(assets->getObject("set_texture")["name"].toText(), "set");
    EXPECT_EQ(assets->getByteArrayNames(), std::vector<std::string>{"hud_symbols"});
    EXPECT_EQ(assets->getByteArray("hud_symbols").bytes().size(), 2u);
    EXPECT_TRUE(assets->getSound("click"));

    assets->removeTexture("hud_0");
    // The names of the regions go with the atlas, but a region still held elsewhere stays usable.
    assets->removeTextureAtlas("hud_0");
    EXPECT_FALSE(assets->getTexture("hud/a.png"));
    EXPECT_EQ(region->width(), 2);
}

TEST_F(AssetManagerTest, EndsWithoutFilesAndTakesTheNextQueueInItsLastReport)
{
    // An empty queue still reports its end, once.
    EXPECT_EQ(load(), std::vector<double>{1});

    write("a.fnt", "<font/>");
    std::string order;
    assets->loadQueue(Callback([&](double part) {
        if (part < 1)
            return;
        order += "first ";
        assets->enqueue("a.fnt");
        // The new queue starts inside the last report of the old one, so the manager has to be
        // ready for it by then.
        assets->loadQueue(Callback([&](double inner) { order += inner == 1 ? "second" : ""; }));
    }));
    EXPECT_TRUE(runtime->loop().runUntil([&] { return order == "first second"; }, 10));
    EXPECT_EQ(assets->getXml("a").name(), "font");
}

TEST_F(AssetManagerTest, HitMasksCountUnitsWhateverThePixels)
{
    writeHalfSolidPicture("area.png");
    assets->enqueue("area.png", "plain");
    load();
    // Masks are made while loading and only when asked for, so this picture has none.
    EXPECT_FALSE(assets->getHitMask(*assets->getTexture("plain")));

    assets->setGenerateHitMask(true);
    assets->enqueue("area.png", "area", {.dataScale = 0.5});
    load();
    Ref<Texture> area = assets->getTexture("area");
    EXPECT_EQ(area->width(), 8);
    // Half as many pixels for a unit leave the width at 8 units.
    EXPECT_EQ(area->scale(), 0.5);

    // A region around the edge between solid and empty, trimmed by a unit on its left.
    Rectangle frame{-1, 0, 5, 4};
    // The region takes columns 2 to 5 of the sheet, of which 2 and 3 are solid. The frame moves
    // them right by one: unit 0 is trimmed, 1 and 2 are solid, 3 and 4 are empty, and 5 lies
    // outside.
    auto mask = assets->getHitMask(*area->part({2, 0, 4, 4}, &frame));
    ASSERT_TRUE(mask);
    std::string solid;
    for (int x = 0; x < 6; ++x)
        solid += mask->isSolid({x + 0.5, 3.5}) ? '#' : '.';
    EXPECT_EQ(solid, ".##...");
    // The inner mask belongs to the whole sheet, whose solid half ends with column 3.
    EXPECT_TRUE(mask->mask->isSolid(3, 1));
    EXPECT_FALSE(mask->mask->isSolid(4, 1));
}
