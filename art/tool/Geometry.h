/*
 * Declares readers that turn SVG text into numbers and matrices, or throw a Fault.
 */
#pragma once

#include "platform/base/Geometry.h"

#include <string>
#include <vector>

namespace quenbrook::art {

// Reads an SVG transform list.
Matrix readTransform(const std::string& text);
std::vector<double> readNumbers(const std::string& text);
double readNumber(const std::string& text);

}
