/*
 * Reads numbers and transform lists from SVG text and throws a Fault that quotes text it can't
 * read. The transform reader cuts out each function, has its arguments read as a list of numbers
 * and joins the resulting matrices into one.
 */
#include "art/tool/Geometry.h"

#include "art/tool/Fault.h"

#include <cmath>
#include <numbers>

namespace quenbrook::art {

std::vector<double> readNumbers(const std::string& text)
{
    std::vector<double> result;
    const char* at = text.c_str();
    while (*at) {
        if (*at == ' ' || *at == ',' || *at == '\n' || *at == '\t') {
            ++at;
            continue;
        }
        char* end = nullptr;
        // The number ends where strtod stops, so no separator is needed before a sign: 10-5 gives
        // 10 and -5.
        result.push_back(std::strtod(at, &end));
        if (end == at)
            throw Fault("\"" + text + "\" is no list of numbers");
        at = end;
    }
    return result;
}

double readNumber(const std::string& text)
{
    const std::vector<double> numbers = readNumbers(text);
    if (numbers.size() != 1)
        throw Fault("\"" + text + "\" is no number");
    return numbers[0];
}

Matrix readTransform(const std::string& text)
{
    Matrix whole;
    for (size_t at = 0; (at = text.find_first_not_of(" ,\n\t", at)) != std::string::npos;) {
        const size_t open = text.find('(', at), close = text.find(')', at);
        if (open == std::string::npos || close == std::string::npos)
            throw Fault("\"" + text + "\" is no transform");
        const std::string kind = text.substr(at, text.find_last_not_of(" ", open - 1) + 1 - at);
        const std::vector<double> v = readNumbers(text.substr(open + 1, close - open - 1));
        if (v.empty())
            throw Fault("\"" + text + "\" is no transform");
        Matrix step;
        if (kind == "translate")
            step = {1, 0, 0, 1, v[0], v.size() > 1 ? v[1] : 0};
        else if (kind == "scale")
            step = {v[0], 0, 0, v.back(), 0, 0};
        else if (kind == "rotate") {
            const double angle = v[0] * std::numbers::pi / 180, c = std::cos(angle), s = std::sin(angle);
            const double x = v.size() > 2 ? v[1] : 0, y = v.size() > 2 ? v[2] : 0;
            // The shift keeps the centre in place: rotate(90 10 0) gives a shift of 10 and -10,
            // and the point 10, 0 stays where it is.
            step = {c, s, -s, c, x - c * x + s * y, y - s * x - c * y};
        } else if (kind == "matrix" && v.size() == 6)
            step = {v[0], v[1], v[2], v[3], v[4], v[5]};
        else
            throw Fault("the transform " + kind + "() isn't known");
        // The last function of an SVG list acts on a point first, so each step goes before those
        // already read. In translate(10) scale(2), an x of 1 becomes 2 and then 12.
        whole = step.then(whole);
        at = close + 1;
    }
    return whole;
}

}
