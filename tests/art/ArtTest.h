#pragma once

#include "tests/kit/TestFolder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>

namespace quenbrook::art {

// A folder of art that a test writes.
class ArtTest : public testing::Test {
protected:
    void write(const std::string& name, const std::string& text)
    {
        std::filesystem::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text;
    }
    void writeSvg(const std::string& name, const std::string& inside, const std::string& attributes = "")
    {
        write(name, "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 100\" " + attributes + ">" +
                        inside + "</svg>");
    }

    const TestFolder testFolder;
    const std::filesystem::path& folder = testFolder.path;
};

}
