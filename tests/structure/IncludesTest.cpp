/*
 * Guards the layering of the sources by reading their include lines as text. Each file and each
 * included path is given a floor, its module's place in the list, and the tests compare these
 * floors for the platform and for the server.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

namespace {

namespace fs = std::filesystem;

// Each module of the platform stands only on those before it.
const std::vector<std::string> modules = {"base",      "data",     "runtime",   "tween",
                                          "net",       "sound",    "display",   "skeleton",
                                          "particles", "controls", "extensions"};

std::vector<std::string> includesOf(const fs::path& file)
{
    // Only quoted includes at the very start of a line are found; indented ones and those in angle
    // brackets are passed over.
    const std::string opening = "#include \"";
    std::vector<std::string> result;
    std::ifstream in(file);
    for (std::string line; std::getline(in, line);)
        if (line.starts_with(opening))
            result.push_back(line.substr(opening.size(), line.rfind('"') - opening.size()));
    return result;
}

size_t floorOf(const std::string& path)
{
    for (size_t i = 0; i < modules.size(); ++i)
        if (path.starts_with("platform/" + modules[i] + "/"))
            return i;
    // Paths outside the listed modules rank above them all, so a platform module that includes
    // game code fails the test.
    return modules.size();
}

TEST(Structure, NoModuleOfThePlatformIncludesAHigherOne)
{
    const fs::path root = PROJECT_ROOT;
    size_t seen = 0;
    for (const auto& entry : fs::recursive_directory_iterator(root / "platform")) {
        std::string extension = entry.path().extension();
        if (extension != ".h" && extension != ".cpp")
            continue;
        ++seen;
        std::string own = fs::relative(entry.path(), root).generic_string();
        for (const std::string& included : includesOf(entry.path()))
            EXPECT_LE(floorOf(included), floorOf(own)) << own << " includes " << included;
    }
    // A folder without sources would otherwise pass unnoticed.
    EXPECT_GT(seen, 0u);
}

TEST(Structure, TheServerSharesOnlyTheCodecsWithTheGame)
{
    const fs::path folder = fs::path(PROJECT_ROOT) / "server";
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        for (const std::string& included : includesOf(entry.path())) {
            // Floors 0 and 1 are base and data. An unlisted platform folder has the highest floor
            // and is refused too.
            bool isAllowed = !included.starts_with("platform/") || floorOf(included) <= 1;
            EXPECT_TRUE(isAllowed) << entry.path() << " includes " << included;
        }
    }
}

}
