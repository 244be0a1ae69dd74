#pragma once

#include <filesystem>
#include <string>

namespace quenbrook {

// An empty folder that goes with the test.
class TestFolder {
public:
    TestFolder();
    ~TestFolder();
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

    const std::filesystem::path path;
};

}
