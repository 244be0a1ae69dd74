#include "global/logs/GlobalSettings.h"
#include "global/logs/UncaughtErrorEventListener.h"
#include "otherutils/ClipboardExt.h"
#include "otherutils/Utils.h"
#include "tests/kit/AppTest.h"

#include <filesystem>

namespace quenbrook {
namespace {

class Storage : public AppTest {
protected:
    Storage()
    {
        std::filesystem::remove_all(folder);
        facts.storageFolder = folder;
        restart();
    }

    const std::string folder = std::filesystem::temp_directory_path() / "quenbrook-storage-test";
};

TEST_F(Storage, KeepsRecords)
{
    EXPECT_FALSE(Utils::readAmf("user.amf").isPresent());
    EXPECT_FALSE(Utils::cloneAmf("user.amf", "copy.amf"));
    EXPECT_TRUE(GlobalSettings::log->empty());

    Utils::writeAmf("user.amf", Value::record({{"id", 7}}));
    EXPECT_TRUE(Utils::cloneAmf("user.amf", "copy.amf"));
    EXPECT_EQ(Utils::readAmf("copy.amf")["id"].toInt(), 7);

    Utils::removeAmf("user.amf");
    Utils::removeAmf("user.amf");
    EXPECT_FALSE(Utils::isFileExists("user.amf"));
}

TEST_F(Storage, ABrokenRecordIsPutAsideAndNeverCopied)
{
    Utils::writeAmf("copy.amf", 1);
    Utils::writeFile("user.amf", bytesOf("\x0A\xFF"));
    EXPECT_FALSE(Utils::cloneAmf("user.amf", "copy.amf"));
    EXPECT_EQ(Utils::readAmf("copy.amf").toInt(), 1);

    EXPECT_FALSE(Utils::readAmf("user.amf").isPresent());
    EXPECT_NE(GlobalSettings::log->find("AMF READ FILE ERROR"), std::string::npos);
    EXPECT_FALSE(Utils::isFileExists("user.amf"));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 2);
}

class Runs : public AppTest {};

TEST_F(Runs, WaitBySecondsAndByFrames)
{
    std::string order;
    Utils::wait(0.5).then(Callback([&order] { order += "seconds "; }));
    Utils::wait(2, true).then(Callback([&order] { order += "frames "; }));
    play(0.45);
    EXPECT_EQ(order, "frames ");
    play(0.1);
    EXPECT_EQ(order, "frames seconds ");
}

TEST_F(Runs, ACrashIsReportedOnceThreeSecondsLater)
{
    int reports = 0;
    NativeStage& stage = runtime->nativeStage();
    auto listener = make<UncaughtErrorEventListener>(stage, Callback([&reports] { ++reports; }));
    auto fail = [&stage](const char* text, bool isSecurityError) {
        stage.dispatchEvent(UncaughtErrorEvent(NativeStage::UNCAUGHT_ERROR, text, isSecurityError));
    };

    fail("refused", true);
    play(4);
    EXPECT_EQ(reports, 0);

    fail("first", false);
    play(1);
    fail("second", false);
    play(1.9);
    EXPECT_EQ(reports, 0);
    play(3);
    EXPECT_EQ(reports, 1);
    EXPECT_NE(GlobalSettings::log->find("second"), std::string::npos);
}

TEST_F(Runs, CopyTextsWithTheNextRelease)
{
    ClipboardExt::setToClipboard("code");
    EXPECT_EQ(runtime->outside().clipboardText(), "");
    runtime->nativeStage().dispatchEventWith(NativeStage::MOUSE_UP);
    EXPECT_EQ(runtime->outside().clipboardText(), "code");
}

}
}
