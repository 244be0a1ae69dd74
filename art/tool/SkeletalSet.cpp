#include "art/tool/SkeletalSet.h"

#include "art/tool/Fault.h"
#include "art/tool/Rules.h"
#include "art/tool/Sources.h"
#include "platform/skeleton/DataKeys.h"

#include <algorithm>
#include <cmath>

namespace quenbrook::art {

namespace {

using Keys = SkeletonKeys;

constexpr double FRAME_RATE = 24;
constexpr double NEARLY = 1e-9;

void setUnless(const Value& record, const char* key, double value, double usual)
{
    if (std::abs(value - usual) > NEARLY)
        record.set(key, value);
}

bool isHelp(pugi::xml_node element)
{
    const std::string tag = element.name();
    return element.type() != pugi::node_element || tag == "defs" || tag == "title" || tag == "desc";
}

}

SkeletalSet::SkeletalSet(std::filesystem::path folder, double pixels)
    : folder(std::move(folder)), name(this->folder.filename()), pixels(pixels)
{
}

void SkeletalSet::read()
{
    const std::vector<std::filesystem::path> files = filesBelow(folder, ".svg");
    aheadOnAllCores(
        files, [&](const std::filesystem::path& file) { SkeletalSet(folder, pixels).readArmature(file); });
    for (const std::filesystem::path& file : files)
        inFile(file, [&] { readArmature(file); });
}

Value SkeletalSet::data() const
{
    return Value::record({{Keys::NAME, name},
                          {Keys::FRAME_RATE, FRAME_RATE},
                          {Keys::IS_GLOBAL, 0},
                          {Keys::VERSION, "1"},
                          {Keys::ARMATURE, armatures}});
}

void SkeletalSet::readArmature(const std::filesystem::path& file)
{
    const Drawing drawing(file);
    checkArmature(drawing.root());
    Armature armature{drawing, {}};
    readBone(armature, drawing.root(), -1, {}, {});

    Value bones = Value::list(), labels = Value::list();
    for (const Bone& bone : armature.bones)
        bones.add(bone.record);
    for (const MotionLabel& label : readMotion(std::filesystem::path(file).replace_extension(".motion")))
        labels.add(readLabel(armature, label));
    armatures.add(Value::record({{Keys::NAME, drawing.name()},
                                 {Keys::BONES, bones},
                                 {Keys::SLOTS, armature.slots},
                                 {Keys::LABELS, labels}}));
}

void SkeletalSet::readBone(Armature& armature, pugi::xml_node element, int parent, Point parentPivot,
                           const Style& outer)
{
    Bone bone;
    bone.name = parent < 0 ? "." : get(element, "data-name");
    for (const Bone& other : armature.bones)
        if (other.name == bone.name)
            throw Fault("two bones are called \"" + bone.name + "\"");

    const Matrix matrix = readTransform(get(element, "transform"));
    const double wide = std::hypot(matrix.a, matrix.b);
    if (std::abs(matrix.a * matrix.c + matrix.b * matrix.d) > 1e-3 * std::abs(matrix.determinant()))
        throw Fault("the bone \"" + bone.name + "\" is skewed");
    Point pivot;
    if (has(element, "data-pivot"))
        pivot = {numbers(element, "data-pivot", 2)[0], numbers(element, "data-pivot", 2)[1]};
    // The bone's own space begins at its pivot.
    const Point place = matrix.apply(pivot) - parentPivot;

    bone.record = Value::record({{Keys::NAME, bone.name}});
    if (parent >= 0)
        bone.record.set(Keys::PARENT, parent);
    setUnless(bone.record, Keys::X, place.x, 0);
    setUnless(bone.record, Keys::Y, place.y, 0);
    setUnless(bone.record, Keys::TURN, std::atan2(matrix.b, matrix.a), 0);
    setUnless(bone.record, Keys::SCALE_X, wide, 1);
    setUnless(bone.record, Keys::SCALE_Y, matrix.determinant() / wide, 1);
    if (has(element, "opacity"))
        setUnless(bone.record, Keys::ALPHA, numbers(element, "opacity", 1)[0], 1);
    if (has(element, "data-hidden") || get(element, "display") == "none")
        bone.record.set(Keys::SHOWN, 0);

    const int number = int(armature.bones.size());
    const Style style = inherited(outer, element);
    armature.bones.push_back(bone);
    if (has(element, "data-anim")) {
        Value nested = Value::record({{Keys::ARMATURE, get(element, "data-anim")}});
        armature.slots.add(Value::record(
            {{Keys::NAME, bone.name}, {Keys::BONE, number}, {Keys::PICTURES, Value::list({nested})}}));
        return;
    }

    std::vector<pugi::xml_node> shapes;
    bool isBehind = false;
    int slot = -1;
    for (pugi::xml_node child : element.children()) {
        if (isHelp(child))
            continue;
        if (has(child, "data-name")) {
            readBone(armature, child, number, pivot, style);
            isBehind = !shapes.empty();
            continue;
        }
        if (isBehind)
            throw Fault("\"" + bone.name + "\" draws on both sides of a child: give the second part a bone");
        // Slots stand in drawing order, so the place in the list is taken with the first shape.
        if (shapes.empty()) {
            slot = int(armature.slots.size());
            armature.slots.add(Value::record({{Keys::NAME, bone.name}, {Keys::BONE, number}}));
        }
        shapes.push_back(child);
    }
    if (slot < 0 && !has(element, "data-empty"))
        return;
    if (slot < 0) {
        slot = int(armature.slots.size());
        armature.slots.add(Value::record({{Keys::NAME, bone.name}, {Keys::BONE, number}}));
    }
    Bone& own = armature.bones[size_t(number)];
    own.slot = slot;
    if (has(element, "data-blend"))
        armature.slots[slot].set(Keys::BLEND, get(element, "data-blend"));
    if (has(element, "data-empty")) {
        Picture clear;
        clear.width = clear.height = 1;
        clear.rgba.assign(4, 0);
        const std::string stored = pictures.add("empty", std::move(clear));
        armature.slots[slot].set(
            Keys::PICTURES, Value::list({Value::record({{Keys::NAME, stored}, {Keys::X, 0}, {Keys::Y, 0}})}));
        return;
    }
    addPictures(armature, own, shapes, pivot, style);
}

void SkeletalSet::addPictures(Armature& armature, Bone& bone, const std::vector<pugi::xml_node>& shapes,
                              Point pivot, const Style& style)
{
    std::vector<std::vector<pugi::xml_node>> candidates;
    for (pugi::xml_node shape : shapes) {
        const std::string picture = get(shape, "data-picture");
        auto known = std::find(bone.pictures.begin(), bone.pictures.end(), picture);
        if (known == bone.pictures.end()) {
            bone.pictures.push_back(picture);
            candidates.push_back({shape});
        } else
            candidates[size_t(known - bone.pictures.begin())].push_back(shape);
    }
    Value list = Value::list();
    for (size_t i = 0; i < candidates.size(); ++i) {
        Picture picture =
            drawTrimmed(armature.drawing, markupOf(armature.drawing, candidates[i], style, false), pixels);
        const double edge = CLEAR_EDGE / pixels;
        const Point point = pivot - picture.corner + Point{edge, edge};
        std::string region = armature.drawing.name() + "/" + bone.name;
        if (!bone.pictures[i].empty())
            region += "." + bone.pictures[i];
        const std::string stored = pictures.add(region, std::move(picture));
        list.add(Value::record({{Keys::NAME, stored}, {Keys::X, point.x}, {Keys::Y, point.y}}));
    }
    armature.slots[bone.slot].set(Keys::PICTURES, list);
}

Value SkeletalSet::readLabel(const Armature& armature, const MotionLabel& label) const
{
    static const std::map<std::string, const char*> TRACKS = {{"move", Keys::MOVE},
                                                              {"turn", Keys::TURN},
                                                              {"scale", Keys::SCALE},
                                                              {"alpha", Keys::ALPHA},
                                                              {"show", Keys::SHOWN}};

    Value bones = Value::record(), shown = Value::record();
    for (const MotionTrack& track : label.tracks) {
        bool isUsed = false;
        for (size_t i = 0; i < armature.bones.size(); ++i) {
            const Bone& bone = armature.bones[i];
            if (!matches(track.bones, bone.name))
                continue;
            isUsed = true;
            if (track.property == "show" && bone.name.starts_with("particle_"))
                throw Fault(label.name + ": the emitter \"" + bone.name + "\" is switched by alpha");
            if (track.property != "picture") {
                if (!bones.has(i))
                    bones.set(i, Value::record());
                bones[i].set(TRACKS.at(track.property), track.keys);
                continue;
            }
            Value keys = Value::list();
            for (const Value& key : track.keys.values()) {
                auto found = std::find(bone.pictures.begin(), bone.pictures.end(), key[2].toText());
                if (found == bone.pictures.end())
                    throw Fault(label.name + ": \"" + bone.name + "\" has no picture \"" + key[2].toText() +
                                "\"");
                keys.add(Value::list({key[0], key[1], found - bone.pictures.begin()}));
            }
            shown.set(bone.slot, keys);
        }
        if (!isUsed)
            throw Fault(label.name + ": there is no bone \"" + track.bones + "\"");
    }
    Value record =
        Value::record({{Keys::NAME, label.name}, {Keys::SECONDS, label.seconds}, {Keys::PLAYS, label.plays}});
    if (bones.size() > 0)
        record.set(Keys::BONES, bones);
    if (shown.size() > 0)
        record.set(Keys::PICTURES, shown);
    return record;
}

}
