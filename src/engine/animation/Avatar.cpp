/*
 * Reads an avatar's joints and the points where its bones touch, given for one side of the body
 * and mirrored in x for the other.
 */
#include "engine/animation/Avatar.h"

#include "engine/data/Value.h"

namespace engine {

DEFINE_ASSET(Avatar)

namespace {

/// `set(bone, side)` for each bone that a member means; side is -1 for the left one of a pair.
template <class Set>
void ForBones(const Value::Member& member, Reader& reader, Set set) {
    const NamedBones named = FindBones(member.name);
    // A wrong name is reported and skipped; the other members are still read.
    if (named.bone == HumanBone::Count) return reader.Mistake(member.value, "no bone \"" + member.name + "\"");
    set(named.bone, 1.0f);
    // A name that means a pair gives the place for the bone at +x; its mirror gets -x.
    if (named.bothSides) set(MirrorOf(named.bone), -1.0f);
}

}  // namespace

void TypeIo<Avatar>::Read(const Value& from, Avatar& to, Reader& reader) {
    const Value *joints = from.Find("joints"), *touches = from.Find("touches");
    if (!joints || !joints->AsMap() || !touches || !touches->AsMap()) {
        return reader.WrongKind(from, "{joints: {Hips: [x, y, z], ...}, touches: {Foot: [[x, y, z], ...], ...}}");
    }
    for (const Value::Member& member : *joints->AsMap()) {
        Vec3 place;
        TypeIo<Vec3>::Read(member.value, place, reader);
        ForBones(member, reader, [&](HumanBone bone, float side) {
            to.joints[static_cast<int>(bone)] = {place.x * side, place.y, place.z};
        });
    }
    // After the joints, because each touch is stored relative to its bone's joint.
    for (const Value::Member& member : *touches->AsMap()) {
        std::vector<Vec3> places;
        TypeIo<std::vector<Vec3>>::Read(member.value, places, reader);
        ForBones(member, reader, [&](HumanBone bone, float side) {
            for (const Vec3 place : places) {
                // Both are mirrored before subtracting: a joint at x 0.1 and a touch at x 0.12
                // give 0.02, and -0.02 on the other side.
                to.touches.push_back({bone, Vec3(place.x * side, place.y, place.z) - to.Joint(bone)});
            }
        });
    }
}

}  // namespace engine
