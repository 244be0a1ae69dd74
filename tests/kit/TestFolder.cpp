/*
 * Makes a folder with a unique name under the system's temporary directory; mkdtemp writes the
 * name over the X's.
 */
#include "tests/kit/TestFolder.h"

#include <cstdlib>

namespace quenbrook {

namespace {

std::string newFolder()
{
    std::string name = std::filesystem::temp_directory_path() / "quenbrook-test-XXXXXX";
    return mkdtemp(name.data());
}

}

TestFolder::TestFolder() : path(newFolder()) {}

TestFolder::~TestFolder()
{
    std::filesystem::remove_all(path);
}

}
