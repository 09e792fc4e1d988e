#include "engine/animation/KeyPoses.h"

#include "engine/data/Value.h"

namespace engine {

void KeyPoses::Add(int channel, float at, Vec3 value) {
    keys[channel][0].push_back({at, value.x});
    keys[channel][1].push_back({at, value.y});
    keys[channel][2].push_back({at, value.z});
}

void KeyPoses::AddMirroredHalf() {
    const KeyPoses first = *this;
    const auto add = [&](int from, int to, Vec3 signs) {
        const auto& source = first.keys[from];
        for (size_t i = 0; i < source[0].size(); ++i) {
            Add(to, source[0][i].time + 0.5f, Vec3(source[0][i].value, source[1][i].value, source[2][i].value) * signs);
        }
    };
    for (int i = 0; i < HumanBoneCount; ++i) add(i, static_cast<int>(MirrorOf(static_cast<HumanBone>(i))), {1, -1, -1});
    add(Body, Body, {-1, 1, 1});
    add(Ground, Ground, Vec3::One());
}

void KeyPoses::Shape(std::vector<AnimationClip::Frame>& frames, Repeat repeat) const {
    for (int channel = 0; channel < ChannelCount; ++channel) {
        if (keys[channel][0].empty()) continue;
        // The way goes on where it ended instead of beginning anew.
        const Repeat each = channel == Way || channel == Heading ? Repeat::Never : repeat;
        Curve axes[3];
        for (int axis = 0; axis < 3; ++axis) axes[axis] = SmoothCurve(keys[channel][axis], each);
        for (size_t i = 0; i < frames.size(); ++i) {
            const float share = static_cast<float>(i) / static_cast<float>(frames.size() - 1);
            const Vec3 value(axes[0].Evaluate(share), axes[1].Evaluate(share), axes[2].Evaluate(share));
            switch (channel) {
                case Body:
                    frames[i].pose.body = value;
                    break;
                case Way:
                    frames[i].way = value;
                    break;
                case Heading:
                    frames[i].heading = value.x;
                    break;
                case Ground:
                    frames[i].pose.ground = value.x;
                    break;
                default:
                    frames[i].pose.turns[channel] = Quat::Euler(value);
            }
        }
    }
}

namespace {

/// A whole vector, or its first part alone.
Vec3 ReadTurn(const Value& from, Reader& reader) {
    Vec3 value;
    if (from.IsNumber()) {
        value.x = static_cast<float>(from.Number());
    } else {
        TypeIo<Vec3>::Read(from, value, reader);
    }
    return value;
}

}  // namespace

void TypeIo<KeyPoses>::Read(const Value& from, KeyPoses& to, Reader& reader) {
    if (!from.AsList()) return reader.WrongKind(from, "a list of poses");
    for (const Value& pose : *from.AsList()) {
        if (!pose.AsMap()) return reader.WrongKind(pose, "a pose such as {at: 0.5, Head: 10}");
        const Value* const at = pose.Find("at");
        const float share = at ? static_cast<float>(at->Number()) : 0;
        for (const auto& [name, value] : *pose.AsMap()) {
            if (name == "at") continue;
            const Vec3 turn = ReadTurn(value, reader);
            const NamedBones named = FindBones(name);
            if (name == "body") {
                to.Add(KeyPoses::Body, share, turn);
            } else if (name == "way") {
                to.Add(KeyPoses::Way, share, turn);
            } else if (name == "heading") {
                to.Add(KeyPoses::Heading, share, turn);
            } else if (name == "ground") {
                to.Add(KeyPoses::Ground, share, turn);
            } else if (named.bone == HumanBone::Count) {
                reader.Mistake(value, "no bone \"" + name + "\"");
            } else {
                to.Add(static_cast<int>(named.bone), share, turn);
                if (named.bothSides) to.Add(static_cast<int>(MirrorOf(named.bone)), share, turn * Vec3(1, -1, -1));
            }
        }
    }
}

}  // namespace engine
