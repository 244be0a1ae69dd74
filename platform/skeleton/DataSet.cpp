/*
 * Reads a set of armatures from a parsed record into the structures that poses are computed from.
 * The constructor takes the armatures one at a time, and `readArmature` reads bones, then slots,
 * then labels, because the later parts refer to the earlier ones by number. The helpers check
 * numbers and throw on a bad one. The exception ends the reading of that armature alone: it is
 * logged, and the others are still read.
 */
#include "platform/skeleton/DataSet.h"

#include "platform/base/Run.h"
#include "platform/base/Value.h"
#include "platform/skeleton/DataKeys.h"
#include "platform/tween/Ease.h"

#include <cmath>
#include <stdexcept>

namespace quenbrook {

namespace {

using Keys = SkeletonKeys;

// An absent value gets the fallback, while one that is present but infinite or not a number
// throws.
double number(const Value& value, double otherwise)
{
    double read = value.isPresent() ? value.toReal() : otherwise;
    if (!std::isfinite(read))
        throw std::runtime_error("a number is none");
    return read;
}

// Pose code uses these numbers as indices without checking them again, so anything outside 0 to
// size - 1 is refused here.
int index(const Value& value, size_t size)
{
    int read = value.toInt();
    if (read < 0 || static_cast<size_t>(read) >= size)
        throw std::runtime_error("there is no number " + value.toText());
    return read;
}

Ease readEase(const std::string& text)
{
    static const std::map<std::string, Ease> byName = {
        {"linear", linear},   {"quadIn", quadIn},       {"quadOut", quadOut},       {"quadInOut", quadInOut},
        {"cubicIn", cubicIn}, {"cubicOut", cubicOut},   {"cubicInOut", cubicInOut}, {"strongOut", strongOut},
        {"sineIn", sineIn},   {"sineOut", sineOut},     {"sineInOut", sineInOut},   {"expoInOut", expoInOut},
        {"circOut", circOut}, {"circInOut", circInOut}, {"elasticOut", elasticOut}, {"bounceOut", bounceOut},
        {"backIn", backIn()}, {"backOut", backOut()}};
    // Keys that switch have none.
    if (text.empty())
        return linear;
    if (auto found = byName.find(text); found != byName.end())
        return found->second;
    // For "backOut(3)" the bracket is at 7, the name is "backOut" and the rest is "3)", of which
    // `std::stod` reads the 3 and stops at the bracket. It throws when no number follows.
    size_t argument = text.find('(');
    std::string name = text.substr(0, argument);
    if (argument == std::string::npos || (name != "backIn" && name != "backOut"))
        throw std::runtime_error("unknown easing " + text);
    double overshoot = std::stod(text.substr(argument + 1));
    return name == "backIn" ? backIn(overshoot) : backOut(overshoot);
}

Track readTrack(const Value& keys, Track::Kind kind)
{
    std::vector<Track::Key> read;
    for (const Value& key : keys.values()) {
        // A missing second value repeats the first, so [0.5, "linear", 2] in a scale track doubles
        // both directions.
        double first = number(key[2], 0);
        read.push_back({number(key[0], 0), {first, number(key[3], first)}, readEase(key[1].toText())});
    }
    return Track(kind, std::move(read));
}

BoneData readBone(const Value& data, size_t before)
{
    BoneData bone;
    bone.name = data[Keys::NAME].toText();
    // Checked against the bones read so far, which guarantees that parents stand before their
    // children, as `poseAt` needs. The first bone can therefore have no parent.
    if (data[Keys::PARENT].isPresent())
        bone.parent = index(data[Keys::PARENT], before);
    bone.place = {number(data[Keys::X], 0), number(data[Keys::Y], 0)};
    bone.turn = number(data[Keys::TURN], 0);
    bone.scale = {number(data[Keys::SCALE_X], 1), number(data[Keys::SCALE_Y], 1)};
    bone.alpha = number(data[Keys::ALPHA], 1);
    bone.shown = number(data[Keys::SHOWN], 1) > 0;
    return bone;
}

// Any other word gives `Auto`, the same as none; unlike an unknown easing, it does not reject the
// armature.
BlendMode readBlendMode(const Value& data)
{
    std::string name = data.text().value_or("");
    return name == "add" ? BlendMode::Add : name == "multiply" ? BlendMode::Multiply : BlendMode::Auto;
}

SlotData readSlot(const Value& data, size_t bones)
{
    SlotData slot;
    slot.name = data[Keys::NAME].toText();
    slot.bone = index(data[Keys::BONE], bones);
    slot.blendMode = readBlendMode(data[Keys::BLEND]);
    // Not checked against the list: `poseAt` treats a number outside it, such as -1, as showing
    // nothing.
    slot.picture = data[Keys::PICTURE].toInt();
    for (const Value& picture : data[Keys::PICTURES].values()) {
        // The key that is present decides the kind, and its value is the name to look up, in the
        // atlas or among the armatures.
        bool isArmature = picture.has(Keys::ARMATURE);
        slot.pictures.push_back({picture[isArmature ? Keys::ARMATURE : Keys::NAME].toText(),
                                 isArmature,
                                 {number(picture[Keys::X], 0), number(picture[Keys::Y], 0)}});
    }
    return slot;
}

LabelData readLabel(const Value& data, const ArmatureData& armature)
{
    LabelData label;
    label.name = data[Keys::NAME].toText();
    // A negative length becomes 0.
    label.seconds = std::max(number(data[Keys::SECONDS], 0), 0.0);
    label.plays = data[Keys::PLAYS].toInt();
    // Sized to the bones of the armature, because `poseAt` reads an entry for each of them. Bones
    // that the label does not mention keep empty tracks and rest; the slots are treated the same
    // way below.
    label.bones.resize(armature.bones.size());
    for (const auto& [key, tracks] : data[Keys::BONES].entries())
        label.bones[index(key, armature.bones.size())] = {
            readTrack(tracks[Keys::MOVE], Track::SMOOTH), readTrack(tracks[Keys::TURN], Track::SMOOTH),
            readTrack(tracks[Keys::SCALE], Track::SMOOTH), readTrack(tracks[Keys::ALPHA], Track::SMOOTH),
            readTrack(tracks[Keys::SHOWN], Track::SWITCH)};
    label.pictures.resize(armature.slots.size());
    for (const auto& [key, pictures] : data[Keys::PICTURES].entries())
        label.pictures[index(key, armature.slots.size())] = readTrack(pictures, Track::SWITCH);
    return label;
}

Ref<ArmatureData> readArmature(const Value& data)
{
    auto armature = make<ArmatureData>();
    armature->name = data[Keys::NAME].toText();
    // The count before the push is the number that this bone is about to get.
    for (const Value& bone : data[Keys::BONES].values())
        armature->bones.push_back(readBone(bone, armature->bones.size()));
    for (const Value& slot : data[Keys::SLOTS].values())
        armature->slots.push_back(readSlot(slot, armature->bones.size()));
    for (const Value& label : data[Keys::LABELS].values())
        armature->labels.push_back(readLabel(label, *armature));
    return armature;
}

}

DataSet::DataSet(const Value& data) : label(data[Keys::NAME].text().value_or(""))
{
    if (!data[Keys::ARMATURE].isList())
        logLine("skeletal data \"" + label + "\" holds no armatures");
    for (const Value& armature : data[Keys::ARMATURE].values()) {
        try {
            Ref<ArmatureData> read = readArmature(armature);
            // Reached only when the whole armature was read, so no half-read one is registered. A
            // second armature of the same name replaces the first.
            byName[read->name] = read;
        } catch (const std::exception& fault) {
            logLine("armature \"" + armature[Keys::NAME].toText() + "\" of \"" + label +
                    "\": " + fault.what());
        }
    }
}

Ref<ArmatureData> DataSet::find(std::string_view name) const
{
    auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}

}
