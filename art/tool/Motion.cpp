/*
 * Reads motion files, in which a line at the margin opens a label and indented lines below it add
 * tracks to that label. Each track names a bone and a property and lists keys, which become nested
 * value lists. A "like" line reads another file in the same way and merges its labels into those
 * so far. Errors from any step are caught per line and thrown again with the file and line number.
 */
#include "art/tool/Motion.h"

#include "art/tool/Fault.h"

#include <fnmatch.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <numbers>
#include <set>
#include <sstream>

namespace quenbrook::art {

namespace {

// The names that a motion file may use. A key without one gets sineInOut, except for show and
// picture.
const std::set<std::string> EASINGS = {"linear",    "strongOut", "elasticOut", "bounceOut", "quadIn",
                                       "quadOut",   "quadInOut", "cubicIn",    "cubicOut",  "cubicInOut",
                                       "sineIn",    "sineOut",   "sineInOut",  "circIn",    "circOut",
                                       "circInOut", "backIn",    "backOut",    "backInOut"};

// How many numbers a value may have.
const std::map<std::string, std::pair<size_t, size_t>> PROPERTIES = {{"move", {2, 2}}, {"scale", {1, 2}},
                                                                     {"turn", {1, 1}}, {"alpha", {1, 1}},
                                                                     {"show", {1, 1}}, {"picture", {1, 1}}};

double number(const std::string& text)
{
    size_t end = 0;
    double value = 0;
    try {
        // When stod throws, end stays 0 and the test below fails. That test also refuses rests, as
        // in 1.5x, where only 3 of 4 characters are read.
        value = std::stod(text, &end);
    } catch (const std::exception&) {
    }
    if (end != text.size() || text.empty())
        throw Fault("\"" + text + "\" is no number");
    return value;
}

// A key is a list of time, easing and values: 0.5:10,20 for move becomes 0.5, sineInOut, 10, 20.
// The property must be one of PROPERTIES, which readTrack checks first.
Value readKey(const std::string& property, const std::string& word)
{
    const size_t colon = word.find(':');
    Value key = Value::list(
        {number(word.substr(0, colon)), property == "show" || property == "picture" ? "" : "sineInOut"});
    const std::string value = word.substr(colon + 1);
    if (property == "picture") {
        key.add(value);
        return key;
    }
    std::istringstream parts(value);
    std::vector<double> numbers;
    for (std::string part; std::getline(parts, part, ',');)
        numbers.push_back(number(part));
    const auto [least, most] = PROPERTIES.at(property);
    if (numbers.size() < least || numbers.size() > most)
        throw Fault(word + " is no " + property);
    // One factor counts for both directions, so a scale key holds two values either way.
    if (property == "scale")
        numbers.resize(2, numbers.front());
    // Files give degrees, keys hold radians: 90 becomes about 1.57.
    if (property == "turn")
        numbers[0] *= std::numbers::pi / 180;
    for (double part : numbers)
        key.add(part);
    return key;
}

bool isEasing(const std::string& word)
{
    // Only the back easings may have brackets: backOut(2) passes, elasticOut(2) doesn't.
    return EASINGS.contains(word.substr(0, word.find('('))) &&
           (word.find('(') == std::string::npos || word.starts_with("back"));
}

MotionTrack readTrack(const std::vector<std::string>& words, double end)
{
    if (words.size() < 3 || !PROPERTIES.contains(words[1]))
        throw Fault("a track is a bone, a property and its keys");
    std::vector<Value> keys;
    for (size_t i = 2; i < words.size(); ++i) {
        // A word without a colon is the easing of the key before it. In 0:0 1:90 bounceOut it
        // belongs to the key at 1, which is built anew with the same time and values.
        if (words[i].find(':') == std::string::npos) {
            if (keys.empty() || !isEasing(words[i]))
                throw Fault("unknown easing \"" + words[i] + "\"");
            Value eased = Value::list({keys.back()[0], words[i]});
            for (size_t part = 2; part < keys.back().size(); ++part)
                eased.add(keys.back()[part]);
            keys.back() = eased;
            continue;
        }
        Value key = readKey(words[1], words[i]);
        // Keys may share a time but not go back. The small margin lets a key at the very end pass
        // despite rounding.
        if (key[0].toReal() > end + 1e-9 || (!keys.empty() && key[0].toReal() < keys.back()[0].toReal()))
            throw Fault(words[i] + " comes too late");
        keys.push_back(key);
    }
    Value list = Value::list();
    for (const Value& key : keys)
        list.add(key);
    return {words[0], words[1], list};
}

void put(std::vector<MotionLabel>& labels, MotionLabel label)
{
    // Names stay unique. A label that comes again takes the old one's position and replaces its
    // tracks as well.
    auto present = std::find_if(labels.begin(), labels.end(),
                                [&](const MotionLabel& other) { return other.name == label.name; });
    if (present == labels.end())
        labels.push_back(std::move(label));
    else
        *present = std::move(label);
}

}

std::vector<MotionLabel> readMotion(const std::filesystem::path& file)
{
    std::ifstream in(file);
    if (!in)
        throw Fault("it has no motion file");
    std::vector<MotionLabel> labels;
    std::string current;
    int number = 0;
    for (std::string line; std::getline(in, line);) {
        ++number;
        std::istringstream text(line.substr(0, line.find('#')));
        std::vector<std::string> words;
        for (std::string word; text >> word;)
            words.push_back(word);
        if (words.empty())
            continue;
        try {
            // The line isn't empty here, since it has words.
            if (line[0] == ' ' || line[0] == '\t') {
                // Looked up by name each time, because a pointer would dangle once the vector
                // grows.
                auto label = std::find_if(labels.begin(), labels.end(),
                                          [&](const MotionLabel& other) { return other.name == current; });
                if (label == labels.end())
                    throw Fault("a track stands before the first label");
                label->tracks.push_back(readTrack(words, label->seconds));
            } else if (words[0] == "like") {
                // Merged where the line stands: labels further down replace those taken over. A
                // fault in the other file carries both files' names and lines.
                for (MotionLabel& label : readMotion(file.parent_path() / (words.at(1) + ".motion")))
                    put(labels, std::move(label));
            } else {
                current = words[0];
                // The third word is the number of plays: none means 1 and loop is kept as 0. The
                // prefix art:: is needed because the line counter hides the function.
                const int plays = words.size() < 3 ? 1 : words[2] == "loop" ? 0 : int(art::number(words[2]));
                put(labels, {current, art::number(words.at(1)), plays, {}});
            }
        } catch (const std::exception& fault) {
            throw Fault(file.filename().string() + ", line " + std::to_string(number) + ": " + fault.what());
        }
    }
    return labels;
}

bool matches(const std::string& pattern, const std::string& bone)
{
    // The bone "." is matched only by its own name, so a pattern such as * leaves it out.
    return pattern == bone || (bone != "." && fnmatch(pattern.c_str(), bone.c_str(), 0) == 0);
}

}
