#include "engine/animation/Footsteps.h"

#include <cmath>

#include "engine/animation/Avatar.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

constexpr float Touching = 0.03f;  // m above the ground

/// One foot in the course of a clip.
class Footprints {
public:
    Footprints(std::vector<AnimationClip::Frame>& frames, bool loops, const Avatar& avatar, HumanBone foot)
        : frames(frames), loops(loops), avatar(avatar), foot(foot) {}

    void Plant() {
        count = static_cast<int>(frames.size()) - (loops ? 1 : 0);  // a looping clip ends as it begins
        FindTouches();
        const std::vector<Step> steps = FindSteps();
        if (steps.empty()) return;
        std::vector<Vec3> shifts(count);
        for (size_t i = 0; i < steps.size(); ++i) {
            const Step& step = steps[i];
            for (int j = 0; j < step.length; ++j) shifts[Wrap(step.first + j)] = step.shifts[j];
            Swing(step, steps[(i + 1) % steps.size()], shifts);
        }
        for (int i = 0; i < count; ++i) MoveFoot(frames[i].pose, shifts[i]);
        if (loops) frames.back().pose = frames.front().pose;
    }

private:
    struct Touch {
        int point = -1;  // of the avatar; -1: it is in the air
        Vec3 place;      // on the ground, seen from the figure
    };
    struct Step {
        int first = 0, length = 0;  // frames
        std::vector<Vec3> shifts;   // that keep it where it is
    };

    int Wrap(int frame) const { return (frame % count + count) % count; }

    void FindTouches() {
        for (int i = 0; i < count; ++i) {
            const HumanJoints joints(frames[i].pose, avatar);
            float lowest = Touching;
            Touch touch;
            for (size_t j = 0; j < avatar.touches.size(); ++j) {
                const Avatar::Touch& each = avatar.touches[j];
                if (each.bone != foot) continue;
                const Vec3 place = joints.PlaceOf(foot) + joints.TurnOf(foot) * each.place;
                if (place.y >= lowest) continue;
                lowest = place.y;
                touch = {static_cast<int>(j), place.Flat()};
            }
            touches.push_back(touch);
        }
    }

    std::vector<Step> FindSteps() const {
        std::vector<Step> steps;
        for (int i = 0; i < count; ++i) {
            const bool begins = touches[i].point >= 0 && (i == 0 && !loops ? true : touches[Wrap(i - 1)].point < 0);
            if (!begins) continue;
            Step step{i};
            while (step.length < count && (loops || i + step.length < count) &&
                   touches[Wrap(i + step.length)].point >= 0) {
                ++step.length;
            }
            Measure(step);
            steps.push_back(std::move(step));
        }
        return steps;
    }

    /// How far it has slid at each frame, from the middle of that.
    void Measure(Step& step) const {
        Vec3 slid, sum;
        for (int j = 0; j < step.length; ++j) {
            const int now = Wrap(step.first + j);
            if (j > 0) slid += SlideBetween(Wrap(step.first + j - 1), now);
            step.shifts.push_back(-slid);
            sum += slid;
        }
        for (Vec3& shift : step.shifts) shift += sum / static_cast<float>(step.length);
    }
    Vec3 SlideBetween(int before, int now) const {
        const Touch& from = touches[before];
        const Touch& to = touches[now];
        // Rolling on to the next point moves none of them.
        if (from.point != to.point) return {};
        const AnimationClip::Frame& next = now == 0 ? frames.back() : frames[now];
        return to.place - from.place + next.way - frames[before].way;
    }

    /// In the air it goes over from what one step needs to what the next one does.
    void Swing(const Step& step, const Step& next, std::vector<Vec3>& shifts) const {
        const int start = step.first + step.length;
        const int length = loops ? Wrap(next.first - start) : Max(0, next.first - start);
        if (!loops && next.first < start) {  // the last one
            for (int i = start; i < count; ++i) shifts[i] = step.shifts.back();
            return;
        }
        for (int j = 0; j < length; ++j) {
            const float share = SmoothStep(static_cast<float>(j + 1) / static_cast<float>(length + 1));
            shifts[Wrap(start + j)] = Lerp(step.shifts.back(), next.shifts.front(), share);
        }
    }
    static int Max(int a, int b) { return a > b ? a : b; }

    /// The foot keeps its own turn, the knee its side.
    void MoveFoot(HumanPose& pose, Vec3 shift) const {
        if (shift.SquaredLength() < 1e-8f) return;
        const HumanBone lower = ParentOf(foot), upper = ParentOf(lower);
        const HumanJoints joints(pose, avatar);
        const Vec3 hip = joints.PlaceOf(upper), knee = joints.PlaceOf(lower), ankle = joints.PlaceOf(foot);
        const float first = Distance(hip, knee), second = Distance(knee, ankle);
        const Vec3 way = ankle + shift - hip;
        const float distance = Clamp(way.Length(), std::abs(first - second) + 1e-3f, first + second - 1e-3f);
        const Vec3 direction = way.Normalized();
        const Vec3 ahead = joints.TurnOf(upper) * Vec3::Forward();
        const Vec3 side = ProjectOnPlane(knee - hip + ahead * 0.05f, direction).Normalized();
        const float along = (first * first + distance * distance - second * second) / (2 * distance);
        const float across = std::sqrt(std::fmax(0.0f, first * first - along * along));
        const Vec3 newKnee = hip + direction * along + side * across;
        const Quat turnedUpper = Quat::FromTo(knee - hip, newKnee - hip) * joints.TurnOf(upper);
        const Quat carried = turnedUpper * pose.turns[static_cast<int>(lower)];
        const Vec3 carriedAnkle = newKnee + carried * (avatar.Offset(foot));
        const Quat turnedLower = Quat::FromTo(carriedAnkle - newKnee, hip + direction * distance - newKnee) * carried;
        pose.turns[static_cast<int>(upper)] = joints.TurnOf(ParentOf(upper)).Inverse() * turnedUpper;
        pose.turns[static_cast<int>(lower)] = turnedUpper.Inverse() * turnedLower;
        pose.turns[static_cast<int>(foot)] = turnedLower.Inverse() * joints.TurnOf(foot);
    }

    std::vector<AnimationClip::Frame>& frames;
    const bool loops;
    const Avatar& avatar;
    const HumanBone foot;
    int count = 0;
    std::vector<Touch> touches;
};

}  // namespace

void PlantFeet(std::vector<AnimationClip::Frame>& frames, bool loops, const Avatar& avatar) {
    if (frames.size() < 3) return;
    Footprints(frames, loops, avatar, HumanBone::LeftFoot).Plant();
    Footprints(frames, loops, avatar, HumanBone::RightFoot).Plant();
}

}  // namespace engine
