/*
 * Checks that files are reached only inside the application and storage folders, that a write
 * replaces a file whole or not at all, and that protected records need their key. Each test gets
 * its own temporary folder holding app with one picture, own for storage, and a file named secret
 * beside both, which the refused paths try to reach. Log lines are collected so that refusals can
 * be counted.
 */
#include "platform/runtime/Files.h"
#include "platform/base/Run.h"
#include "platform/runtime/ProtectedStore.h"
#include "tests/kit/TestFolder.h"

#include <gtest/gtest.h>

#include <fstream>

namespace quenbrook {
namespace {

namespace fs = std::filesystem;

class FilesTest : public testing::Test {
protected:
    FilesTest()
    {
        run.onLogLine = [this](const std::string& line) { log.push_back(line); };
        fs::create_directories(place.path / "app/swf");
        // The unnamed stream closes at the end of the statement, so the content is on disk before
        // a test reads it.
        std::ofstream(place.path / "app/swf/hud.amf") << "art";
        std::ofstream(place.path / "secret") << "secret";
    }

    Files makeFiles()
    {
        Facts facts;
        facts.applicationFolder = place.path / "app";
        facts.storageFolder = place.path / "own";
        return Files(facts);
    }

    RunScope run;
    // Has to stand before files, whose initialiser calls makeFiles and reads place.path; members
    // are built in the order of declaration.
    TestFolder place;
    std::vector<std::string> log;
    Files files = makeFiles();
};

TEST_F(FilesTest, WritingIsAllOrNothingAndReadingHasThreeAnswers)
{
    const Folder& storage = files.storage();
    EXPECT_EQ(storage.read("user.amf").state, FileContent::State::Missing);
    // The folders areas and 1 do not exist yet; the write creates them.
    ASSERT_TRUE(storage.write("areas/1/user.amf", "first"));

    // Killed before the new content was complete.
    std::ofstream(place.path / "own/areas/1/user.amf.new") << "sec";
    EXPECT_EQ(storage.read("areas/1/user.amf").text(), "first");
    // Writes over the half-finished .new file and leaves none behind.
    ASSERT_TRUE(storage.write("areas/1/user.amf", "second"));
    EXPECT_EQ(storage.read("areas/1/user.amf").text(), "second");
    EXPECT_FALSE(storage.exists("areas/1/user.amf.new"));
    EXPECT_EQ(fs::status(place.path / "own/areas/1/user.amf").permissions(),
              fs::perms::owner_read | fs::perms::owner_write);

    // A folder where a file is expected is Unreadable, as opposed to Missing for a path with
    // nothing there.
    EXPECT_EQ(storage.read("areas").state, FileContent::State::Unreadable);
    EXPECT_FALSE(storage.write("areas/1", "a folder stands here"));
    // Common file systems end a name at 255 bytes, so creating the parent folder fails, and the
    // write reports it instead of throwing.
    EXPECT_FALSE(storage.write(std::string(300, 'a') + "/b", "no system takes this name"));

    ASSERT_TRUE(storage.setAside("areas/1/user.amf"));
    EXPECT_FALSE(storage.exists("areas/1/user.amf"));
    EXPECT_EQ(storage.read("areas/1/user.amf.aside").text(), "second");

    // The application folder can be read but not written through Files.
    EXPECT_FALSE(files.application().write("swf/hud.amf", "changed"));
    EXPECT_EQ(files.application().read("swf/hud.amf").text(), "art");
}

TEST_F(FilesTest, PathsThatLeadOutAreRefused)
{
    using namespace std::string_literals;
    // The s suffix keeps the zero byte inside the string; a plain literal would end there and test
    // a different path.
    const std::string hostile[] = {"",           "/etc/passwd",           "..",
                                   "../secret",  "areas/../../secret",    "areas/..",
                                   "..\\secret", "areas\\..\\..\\secret", "../secret\0.png"s,
                                   "a\0b"s,      std::string(5000, 'a')};
    for (const std::string& path : hostile) {
        SCOPED_TRACE(path);
        log.clear();
        EXPECT_FALSE(files.storage().read(path).isPresent());
        EXPECT_FALSE(files.storage().write(path, "x"));
        EXPECT_FALSE(files.storage().remove(path));
        EXPECT_FALSE(files.storage().setAside(path));
        EXPECT_FALSE(files.pathOf(path));
        // Five calls are refused for each path, and at least four of them leave a log line.
        EXPECT_GE(log.size(), 4u);
    }
    EXPECT_TRUE(fs::exists(place.path / "secret"));

    std::string app = place.path / "app", own = place.path / "own";
    // One leading ../ before swf is accepted and resolved inside app, and the part from the
    // question mark on is cut off. Climbing further in, as two lines below, is refused.
    EXPECT_EQ(files.pathOf("../swf/hud.amf?v=3"), app + "/swf/hud.amf");
    EXPECT_EQ(files.pathOf("swf/hud.amf"), app + "/swf/hud.amf");
    EXPECT_FALSE(files.pathOf("../swf/../../secret"));
    EXPECT_EQ(files.pathOf(Files::storageLocation("art/a.png")), own + "/art/a.png");
    EXPECT_FALSE(files.pathOf(Files::storageLocation("../secret")));
}

TEST_F(FilesTest, ProtectedRecordsAreUnreadableWithoutTheirKey)
{
    ProtectedStore store(files.storage());
    EXPECT_FALSE(store.read("token"));
    ASSERT_TRUE(store.write("token", bytesOf("a secret token")));
    ASSERT_TRUE(store.write("empty", {}));
    EXPECT_EQ(textOf(store.read("token").value()), "a secret token");
    // An empty record is present with no bytes, unlike a missing one, for which read gives no
    // value.
    EXPECT_TRUE(store.read("empty").value().empty());

    fs::path folder = place.path / "own/protected";
    for (const auto& entry : fs::directory_iterator(folder)) {
        std::ifstream file(entry.path());
        std::string content(std::istreambuf_iterator<char>(file), {});
        EXPECT_EQ(content.find("secret"), std::string::npos);
    }
    store.remove("empty");
    EXPECT_FALSE(store.read("empty"));

    fs::remove(folder / "key");
    EXPECT_FALSE(store.read("token"));
    // With the key file gone, writing works again, but the older record stays unreadable.
    ASSERT_TRUE(store.write("other", bytesOf("x")));
    EXPECT_FALSE(store.read("token"));
}

}
}
