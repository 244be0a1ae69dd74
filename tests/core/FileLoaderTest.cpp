#include "otherutils/FileLoader.h"
#include "core/controllers/ResourcesList.h"
#include "gui/components/ClipLoader.h"
#include "otherutils/Utils.h"
#include "platform/data/Amf3.h"
#include "platform/data/PictureEncoder.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/TestFolder.h"

#include <filesystem>
#include <fstream>

namespace quenbrook {
namespace {

// An installation with one shipped picture of the time 940.
class ArtUpdates : public AppTest {
protected:
    ArtUpdates()
    {
        ship("areas/a.png", "shipped");
        ship("files_meta.json", R"({"areas/a.png": 940})");
        facts.applicationFolder = installed.path;
        facts.storageFolder = stored.path;
        restartLoader(1000);
    }

    void ship(const std::string& path, const std::string& content)
    {
        std::filesystem::path file = installed.path / "swf" / path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << content;
    }

    void restartLoader(double serverTime)
    {
        restart();
        web = &FakeTransport::install();
        web->answer("areas/", {.body = std::string(textOf(PictureEncoder::png(1, 1, Bytes(4))))});
        Value part = Value::record({{"url", "areas/a.png"}, {"tm", serverTime}});
        FileLoader::init("http://art/", Value::record({{"part", Value::list({part})}}));
    }

    // "failed", or the location with "-" for the shipped file.
    std::string load(const std::string& path, double seconds = 1)
    {
        std::string outcome = "open";
        FileLoader::loadFile(path)
            .then(Callback(
                [&outcome](const std::string& location) { outcome = location.empty() ? "-" : location; }))
            .otherwise(Callback([&outcome] { outcome = "failed"; }));
        play(seconds);
        return outcome;
    }

    TestFolder installed;
    TestFolder stored;
    FakeTransport* web;
};

TEST_F(ArtUpdates, OnlyNewerFilesAreDownloadedAndThenPreferred)
{
    EXPECT_EQ(load("areas/a.png"), "-");
    EXPECT_TRUE(web->sent.empty()) << "60 older is still the same";

    restartLoader(1001);
    EXPECT_EQ(FileLoader::getExistPath("../swf/areas/a.png?v=1"), "../swf/areas/a.png?v=1");
    std::string location = load("areas/a.png?v=7");
    EXPECT_EQ(load("areas/a.png"), location);
    ASSERT_EQ(web->sent.size(), 1u);
    EXPECT_EQ(web->sent[0].address, "http://art/areas/a.png?v=1001");
    EXPECT_EQ(FileLoader::getExistPath("../swf/areas/a.png?v=1"), location);

    restartLoader(1001);
    EXPECT_EQ(load("areas/a.png"), location);
    EXPECT_TRUE(web->sent.empty()) << "its version was recorded";

    ship("files_meta.json", R"({"areas/a.png": 1500})");
    restartLoader(1500);
    EXPECT_EQ(load("areas/a.png"), "-") << "an update of the application brought a newer one";
}

TEST_F(ArtUpdates, AFailedDownloadIsTriedFiveTimes)
{
    web->answer("areas/new", {.status = 500});
    EXPECT_EQ(load("areas/new.png", 10), "failed");
    EXPECT_EQ(web->sent.size(), 5u);
    EXPECT_EQ(load("areas/new.png"), "failed");
    EXPECT_EQ(web->sent.size(), 5u);

    std::optional<bool> areAllThere;
    FileLoader::loadMany({{.url = "areas/new.png"}, {.url = "areas/a.png"}}).then(Callback([&](bool value) {
        areAllThere = value;
    }));
    play(1);
    EXPECT_EQ(areAllThere, false);
}

// A network may send a page of its own.
TEST_F(ArtUpdates, ABrokenDownloadIsNotKept)
{
    restartLoader(1001);
    for (const char* path : {"areas/a.png", "areas/a.xml", "areas/a.json", "areas/a.amf", "areas/a_symbols"}) {
        web->answer(path, {.body = "<html>"});
        EXPECT_EQ(load(path), "failed");
        EXPECT_FALSE(runtime->files().storage().exists(std::string("swf/") + path));
    }
}

TEST_F(ArtUpdates, ABrokenListOfShippedFilesIsAnEmptyOne)
{
    ship("files_meta.json", "<html>");
    restartLoader(900);
    std::string location = load("areas/a.png");
    EXPECT_EQ(web->sent.size(), 1u);
    EXPECT_EQ(FileLoader::getExistPath("../swf/areas/a.png?v=1"), location);
}

TEST_F(ArtUpdates, AStoredFileIsReadWhereNoneShips)
{
    ship("files_meta.json", R"({"areas/new.png": 1000})");
    restartLoader(1000);
    std::string location = load("areas/new.png");
    EXPECT_NE(location, "-");
    EXPECT_EQ(FileLoader::getExistPath("../swf/areas/new.png"), location);
}

TEST_F(ArtUpdates, PathsFromTheServerStayInTheArtFolder)
{
    Utils::writeAmf("user.amf", 7);
    web->answer("user.amf", {.body = std::string(textOf(Amf3::encode(8)))});
    EXPECT_EQ(load("areas/../../user.amf"), "failed");
    EXPECT_EQ(Utils::readAmf("user.amf").toInt(), 7);
}

TEST_F(ArtUpdates, WhoWaitsForAPictureGoesOnWithoutIt)
{
    // The first file can't be had, the second is no picture.
    int loaded = 0, settled = 0;
    std::vector<Ref<ClipLoader>> views;
    for (const char* path : {"img/missing.png", "areas/a.png"}) {
        views.push_back(ClipLoader::of(path, 1, {.onLoad = Callback([&loaded] { ++loaded; })}));
        views.back()->whenSettled().then(Callback([&settled] { ++settled; }));
    }
    EXPECT_TRUE(playUntil([&settled] { return settled == 1; }));
    EXPECT_EQ(loaded, 1);
    play(6);
    EXPECT_EQ(settled, 2);
    EXPECT_EQ(loaded, 1);
}

}
}
