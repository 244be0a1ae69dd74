#pragma once

#include "tests/kit/ScreenTest.h"

namespace quenbrook {

// A screen with art made by the test: pictures "dot.png" of 10 × 10 and "wide.png" of 64 × 20.
class ToolkitTest : public ScreenTest {
protected:
    ToolkitTest();

    // A symbol record as JSON, registered under its name.
    void addSymbol(const std::string& name, const std::string& record);
    // Armatures as JSON. Their atlas holds "dot".
    void addArmatures(const std::string& armatures);
    // One slot "body" showing "dot", and these labels: {"cur": {seconds, plays} …}.
    void addArmature(const std::string& name, const std::string& labels);
};

}
