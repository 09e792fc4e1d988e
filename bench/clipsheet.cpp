// Draws clips as rows of figures, to see whether a movement reads: bench/run clipsheet OUT.png Walk Aim+pistol ...
// Without names it draws all of them, 12 on a sheet.
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>

#include <algorithm>
#include <cstdio>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Avatar.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/math/Matrix.h"
#include "engine/math/Scalar.h"

using namespace engine;

namespace {

/// A box of a figure, cm, where it is when the figure stands; the right one of a pair.
struct Part {
    HumanBone bone;
    bool pair;
    unsigned color;
    Vec3 size, underside;
    Vec2 top = {1, 1};  ///< how large the upper side is against the lower one
};

const std::vector<Part> person = {
    {HumanBone::Hips, false, 0x33507a, {36, 20, 23}, {0, 79, 0}},
    {HumanBone::Chest, false, 0xe5812a, {34, 52, 22}, {0, 94, 0}, {1.28f, 1.08f}},
    {HumanBone::Chest, false, 0xfff0e0, {10, 46, 3}, {0, 98, 11}},
    {HumanBone::Chest, false, 0xd69a70, {13, 10, 13}, {0, 143, 0}},
    {HumanBone::Head, false, 0xd69a70, {25, 29, 26}, {0, 150, 0}},
    {HumanBone::Head, false, 0x262930, {4, 5, 2}, {6, 163, 12.5f}},
    {HumanBone::Head, false, 0x262930, {4, 5, 2}, {-6, 163, 12.5f}},
    {HumanBone::Head, false, 0x2e2320, {28, 13, 29}, {0, 170, -1}},
    {HumanBone::Head, false, 0x2e2320, {28, 20, 12}, {0, 155, -9}},
    {HumanBone::RightUpperArm, true, 0xe5812a, {13, 34, 15}, {27, 108, 0}},
    {HumanBone::RightLowerArm, true, 0xc86a1c, {11, 30, 13}, {27, 85, 0}},
    {HumanBone::RightHand, true, 0xd69a70, {10, 12, 13}, {27, 76, 0}},
    {HumanBone::RightUpperLeg, true, 0x33507a, {15, 48, 18}, {9, 42, 0}, {1.1f, 1.06f}},
    {HumanBone::RightLowerLeg, true, 0x2b456b, {14, 43, 16}, {9, 8, 0}},
    {HumanBone::RightFoot, true, 0xf2eee4, {14, 10, 29}, {9, 0, 4}},
};
const std::vector<Part> pistol = {
    {HumanBone::RightHand, false, 0x262930, {5, 26, 8}, {27, 60, 7}},
    {HumanBone::RightHand, false, 0x262930, {5, 9, 14}, {27, 74, -2}},
};

class Picture {
public:
    static constexpr int smooth = 3;  ///< samples along each side of a pixel

    Picture(int width, int height)
        : width(width * smooth), height(height * smooth), colors(this->width * this->height, Vec3(0.62f, 0.66f, 0.7f)),
          depths(colors.size(), 1e9f) {}

    /// A corner is a place on the picture, and how far it is away.
    void Triangle(Vec3 a, Vec3 b, Vec3 c, Vec3 color) {
        const auto edge = [](Vec3 p, Vec3 q, float x, float y) { return (q.x - p.x) * (y - p.y) - (q.y - p.y) * (x - p.x); };
        const float area = edge(a, b, c.x, c.y);
        if (area == 0) return;
        const int left = std::max(0, TruncateToInt(std::min({a.x, b.x, c.x})));
        const int right = std::min(width - 1, TruncateToInt(std::max({a.x, b.x, c.x})));
        const int top = std::max(0, TruncateToInt(std::min({a.y, b.y, c.y})));
        const int bottom = std::min(height - 1, TruncateToInt(std::max({a.y, b.y, c.y})));
        for (int y = top; y <= bottom; ++y) {
            for (int x = left; x <= right; ++x) {
                const float px = static_cast<float>(x) + 0.5f, py = static_cast<float>(y) + 0.5f;
                const float u = edge(b, c, px, py) / area, v = edge(c, a, px, py) / area, w = 1 - u - v;
                if (u < 0 || v < 0 || w < 0) continue;
                const float depth = a.z * u + b.z * v + c.z * w;
                if (depth >= depths[y * width + x]) continue;
                depths[y * width + x] = depth;
                colors[y * width + x] = color;
            }
        }
    }
    void Save(const char* path) const {
        std::vector<unsigned char> bytes;
        for (int y = 0; y < height; y += smooth) {
            for (int x = 0; x < width; x += smooth) {
                Vec3 sum;
                for (int i = 0; i < smooth * smooth; ++i) sum += colors[(y + i / smooth) * width + x + i % smooth];
                const Vec3 mean = sum / (smooth * smooth);
                for (const float part : {mean.x, mean.y, mean.z}) {
                    bytes.push_back(static_cast<unsigned char>(std::sqrt(Clamp01(part)) * 255));
                }
            }
        }
        stbi_write_png(path, width / smooth, height / smooth, 3, bytes.data(), width / smooth * 3);
    }

private:
    const int width, height;
    std::vector<Vec3> colors;
    std::vector<float> depths;
};

/// One look at a figure: where its feet are on the picture, and from which side it is seen.
struct View {
    Picture& picture;
    Vec2 feet;
    float scale;  ///< pixels a metre
    Quat turn;

    Vec3 Project(Vec3 p) const {
        const Vec3 seen = turn * p;
        return Vec3(feet.x + seen.x * scale, feet.y - seen.y * scale, seen.z) * Vec3(Picture::smooth, Picture::smooth, 1);
    }
    void Face(const Vec3 (&corners)[4], Vec3 color) const {
        const Vec3 normal = Cross(corners[1] - corners[0], corners[2] - corners[0]).Normalized();
        const float sun = Max(0, Dot(normal, turn.Inverse() * Vec3(0.45f, 0.7f, -0.55f)));
        const Vec3 lit = color * (Vec3(1.08f, 0.95f, 0.74f) * sun + Vec3(0.32f, 0.36f, 0.48f) * (0.75f + 0.25f * normal.y));
        const Vec3 a = Project(corners[0]), b = Project(corners[1]), c = Project(corners[2]), d = Project(corners[3]);
        picture.Triangle(a, b, c, lit);
        picture.Triangle(a, c, d, lit);
    }
    void Box(const Part& part, float side, Vec3 joint, const Matrix& place) const {
        Vec3 corners[8];
        for (int i = 0; i < 8; ++i) {
            const bool up = i & 2;
            const Vec3 half = Vec3(part.size.x * (up ? part.top.x : 1), 0, part.size.z * (up ? part.top.y : 1)) / 2;
            const Vec3 corner(part.underside.x * side + (i & 1 ? half.x : -half.x), part.underside.y + (up ? part.size.y : 0),
                              part.underside.z + (i & 4 ? half.z : -half.z));
            corners[i] = place.Point(corner / 100 - joint);
        }
        const auto channel = [&](int shift) { return std::pow(static_cast<float>(part.color >> shift & 255) / 255, 2.0f); };
        const Vec3 color(channel(16), channel(8), channel(0));
        constexpr int faces[6][4] = {{0, 2, 3, 1}, {4, 5, 7, 6}, {0, 4, 6, 2}, {1, 3, 7, 5}, {2, 6, 7, 3}, {0, 1, 5, 4}};
        for (const auto& f : faces) {
            Face({corners[f[0]], corners[f[1]], corners[f[2]], corners[f[3]]}, color);
        }
    }
    void Ground() const {
        const Vec3 corners[4] = {{-0.6f, -0.01f, -0.6f}, {-0.6f, -0.01f, 0.6f}, {0.6f, -0.01f, 0.6f}, {0.6f, -0.01f, -0.6f}};
        Face(corners, Vec3(0.3f, 0.29f, 0.27f));
    }
    void Figure(const Avatar& avatar, const HumanPose& pose, Vec3 rise, float heading, const std::vector<Part>& parts) const {
        const HumanJoints joints(pose, avatar);
        for (const Part& part : parts) {
            for (const float side : {1.0f, -1.0f}) {
                if (side < 0 && !part.pair) continue;
                const HumanBone bone = side > 0 ? part.bone : MirrorOf(part.bone);
                const Quat turned = Quat::Euler(0, heading, 0);
                Box(part, side, avatar.Joint(bone),
                    Matrix::From(turned * joints.PlaceOf(bone) + rise, turned * joints.TurnOf(bone)));
            }
        }
    }
};

constexpr int moments = 6, width = 130, height = 176;
constexpr float scale = 76;  // pixels a metre

void DrawSheet(Assets& assets, const std::string& path, const std::vector<std::string>& names) {
    const Asset<Avatar> avatar = assets.Get<Avatar>("Human");
    Picture picture(width * moments * 2, height * static_cast<int>(names.size()));
    for (size_t row = 0; row < names.size(); ++row) {
        const std::string name = names[row].substr(0, names[row].find('+'));
        std::vector<Part> parts = person;
        if (name != names[row]) parts.insert(parts.end(), pistol.begin(), pistol.end());
        const Asset<AnimationClip> clip = assets.Get<AnimationClip>(name);
        std::printf("%s: %.2f s\n", name.c_str(), clip->Length());
        for (int i = 0; i < moments; ++i) {
            const float time = static_cast<float>(i) / static_cast<float>(clip->Loops() ? moments : moments - 1);
            const RootMotion motion = clip->MotionBetween(0, time);
            const Vec3 rise(0, clip->Loops() ? 0 : motion.way.y, 0);
            const HumanPose pose = clip->PoseAt(time);
            const auto draw = [&](int column, Quat turn) {
                const Vec2 feet((static_cast<float>(column) + 0.5f) * width, (static_cast<float>(row) + 0.86f) * height);
                const float sunk = Max(0, -HumanJoints(clip->PoseAt(0), *avatar).PlaceOf(HumanBone::Hips).y + 0.3f);
                const View view{picture, feet - Vec2(0, sunk * scale), scale, turn};
                view.Ground();
                view.Figure(*avatar, pose, rise, motion.heading, parts);
            };
            draw(i, Quat::Euler(-12, 0, 0) * Quat::Euler(0, 145, 0));            // from its front left
            draw(moments + i, Quat::Euler(-8, 0, 0) * Quat::Euler(0, 90, 0));  // from its left side
        }
    }
    picture.Save(path.c_str());
    std::printf("-> %s\n", path.c_str());
}

}  // namespace

int main(int count, char** arguments) {
    const Files files("data");
    Assets assets(files);
    std::vector<std::string> names(arguments + std::min(count, 2), arguments + count);
    const std::string path = count > 1 ? arguments[1] : "/tmp/zan-clips.png";
    if (!names.empty()) {
        DrawSheet(assets, path, names);
        return 0;
    }
    names = files.List("clips");
    for (size_t i = 0; i < names.size(); i += 12) {
        const std::vector<std::string> some(names.begin() + i, names.begin() + std::min(i + 12, names.size()));
        DrawSheet(assets, path.substr(0, path.rfind('.')) + std::to_string(i / 12 + 1) + ".png", some);
    }
}
