#include <doctest/doctest.h>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Avatar.h"
#include "engine/data/Files.h"
#include "engine/math/Scalar.h"

using namespace engine;

namespace {

/// How far a foot slides over the ground while it stands there, at most, in m.
float WorstSlide(const AnimationClip& clip, const Avatar& avatar, HumanBone foot) {
    constexpr int Moments = 240;
    constexpr float Touching = 0.015f;  // m
    float worst = 0, slide = 0;
    int last = -1;  // the touch on which it stood a moment ago
    Vec3 lastPlace;
    for (int i = 0; i < 2 * Moments; ++i) {
        const double time = static_cast<double>(i) / Moments;
        const HumanJoints joints(clip.PoseAt(time), avatar);
        const Vec3 way = clip.MotionBetween(0, time).way;
        int lowest = -1;
        Vec3 place(0, Touching, 0);
        for (size_t j = 0; j < avatar.touches.size(); ++j) {
            const Avatar::Touch& touch = avatar.touches[j];
            if (touch.bone != foot) continue;
            const Vec3 at = joints.PlaceOf(foot) + joints.TurnOf(foot) * touch.place;
            if (at.y >= place.y) continue;
            lowest = static_cast<int>(j);
            place = at;
        }
        place = (place + way).Flat();
        slide = lowest < 0 ? 0 : lowest == last ? slide + Distance(place, lastPlace) : slide;
        worst = Max(worst, slide);
        last = lowest;
        lastPlace = place;
    }
    return worst;
}

}  // namespace

TEST_CASE("feet stay where they stand while the body goes over them") {
    const Files files(GAME_DATA);
    Assets assets(files);
    const auto avatar = assets.Get<Avatar>("Human");
    for (const char* const name :
         {"Walk", "Stroll", "Run", "Sprint", "WalkBack", "RunBack", "StrafeLeft", "StrafeRight", "StrafeRunLeft",
          "StrafeRunRight", "WalkLeft45", "WalkRight45", "RunLeft45", "RunRight45", "PhoneWalk"}) {
        CAPTURE(std::string(name));
        const auto clip = assets.Get<AnimationClip>(name);
        const float left = WorstSlide(*clip, *avatar, HumanBone::LeftFoot);
        const float right = WorstSlide(*clip, *avatar, HumanBone::RightFoot);
        const bool isQuick = std::string_view(name).starts_with("StrafeRun");
        CHECK(Max(left, right) < (isQuick ? 0.07f : 0.05f));
    }
}
