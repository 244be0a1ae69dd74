/*
 * Checks that an archive gives its files by their full path, empty ones included, and that other
 * bytes are refused.
 */
#include "platform/data/Zip.h"

#include "tests/kit/ZipWriter.h"

#include <gtest/gtest.h>

namespace quenbrook {
namespace {

TEST(Zip, GivesTheFilesOfASoundArchive)
{
    Bytes archive = zipOf({{"a.txt", "hello"}, {"deep/empty", ""}});
    auto files = Zip::read(archive);
    ASSERT_TRUE(files);
    EXPECT_EQ(files->size(), 2u);
    EXPECT_EQ(textOf(files->at("a.txt")), "hello");
    EXPECT_TRUE(files->at("deep/empty").empty());

    EXPECT_FALSE(Zip::read(bytesOf("no archive")));
    // The directory of an archive stands at its end, so the cut removes it.
    archive.resize(archive.size() / 2);
    EXPECT_FALSE(Zip::read(archive));
}

}
}
