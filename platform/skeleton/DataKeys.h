#pragma once

namespace quenbrook {

// Keys of skeletal data, shared by the game and the tool that packs the art. A set is one record:
//
// {name, frameRate, isGlobal, version, armature: [ARMATURE …]}
//
// ARMATURE {name, bones: [BONE …], slots: [SLOT …], labels: [LABEL …]}
//   Bones stand behind their parents, slots in drawing order, the first label is the default one.
// BONE {name, parent, x, y, turn, scaleX, scaleY, alpha, shown}: its rest pose in the parent's units. The
//   bone turns and scales about its own (0, 0). `parent` is a number in the list; the root has none. What is
//   0 for places and turns, 1 for the others, is left out. Turns are radians, clockwise.
// SLOT {name, bone, blend, pictures: [PICTURE …], picture}: `picture` is the number of the one shown at rest,
//   the first when left out, -1 for none. `blend` is "add", "multiply" or left out.
// PICTURE {name, x, y} or {armature, x, y}: a region of the atlas or another armature, with its point that
//   lies on the slot's.
// LABEL {name, seconds, plays, bones: {number: TRACKS}, pictures: {number of the slot: KEYS}}: plays 0 is
//   endless. Bones and slots without an entry rest.
// TRACKS {move, turn, scale, alpha, shown: KEYS}: moves and turns are added to the rest, scales are times the
//   rest, alpha and shown stand instead of it. `shown` and pictures switch.
// KEYS [[seconds, easing, value …] …]: the easing leads to the key, by its name in the tween engine, with
//   an argument such as "backOut(3)". Two keys at one time are a jump.
struct SkeletonKeys {
    static constexpr auto NAME = "name";
    static constexpr auto FRAME_RATE = "frameRate";
    static constexpr auto IS_GLOBAL = "isGlobal";
    static constexpr auto VERSION = "version";
    static constexpr auto ARMATURE = "armature";

    static constexpr auto BONES = "bones";
    static constexpr auto SLOTS = "slots";
    static constexpr auto LABELS = "labels";

    static constexpr auto PARENT = "parent";
    static constexpr auto X = "x";
    static constexpr auto Y = "y";
    static constexpr auto TURN = "turn";
    static constexpr auto SCALE_X = "scaleX";
    static constexpr auto SCALE_Y = "scaleY";
    static constexpr auto ALPHA = "alpha";
    static constexpr auto SHOWN = "shown";

    static constexpr auto BONE = "bone";
    static constexpr auto BLEND = "blend";
    static constexpr auto PICTURES = "pictures";
    static constexpr auto PICTURE = "picture";

    static constexpr auto SECONDS = "seconds";
    static constexpr auto PLAYS = "plays";
    static constexpr auto MOVE = "move";
    static constexpr auto SCALE = "scale";
};

}
