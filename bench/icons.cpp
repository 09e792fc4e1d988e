// Draws icons anew after their models have changed: bench/run icons vehicles van sedan-e0a030 ...
// The first word is the file in data/drawings, the others are names in it.
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/paint/DrawingSet.h"
#include "engine/render/Graphics.h"

using namespace engine;

namespace {

/// From where the things of a file are seen.
struct View {
    float heading, pitch;  ///< degrees, from the thing's front to the eye, and up
    bool isFlat = false;   ///< a part has one colour, however it is lit
};
const std::map<std::string, View> views{{"vehicles", {-62, 11}}, {"weapons", {90, 0, true}}, {"clothes", {-30, 14}}};
const std::set<std::string> backpacks{"jetpack", "parachutePack", "parafoilPack"};  // seen from behind

struct Face {
    std::vector<Vec3> corners;  ///< x to the right, y down, in the units of the drawing; z away from the eye
    Color color;
    float Depth(Vec2 at) const {
        const Vec3 normal = Normal();
        return corners[0].z - ((at.x - corners[0].x) * normal.x + (at.y - corners[0].y) * normal.y) / normal.z;
    }
    Vec3 Normal() const {  // by all corners: some may be one
        Vec3 sum;
        for (size_t i = 0; i < corners.size(); ++i) sum = sum + Cross(corners[i], corners[(i + 1) % corners.size()]);
        return sum;
    }
    bool Covers(Vec2 at) const {
        for (size_t i = 0; i < corners.size(); ++i) {
            const Vec3 a = corners[i], b = corners[(i + 1) % corners.size()];
            if ((b.x - a.x) * (at.y - a.y) - (b.y - a.y) * (at.x - a.x) < 0) return false;
        }
        return true;
    }
};

/// Another hue shows more than another brightness.
float Difference(Color a, Color b) {
    const Vec3 difference(a.r - b.r, a.g - b.g, a.b - b.b);
    const float brightness = (difference.x + difference.y + difference.z) / 3;
    return brightness * brightness + (difference - Vec3::One() * brightness).SquaredLength();
}

/// Steel is drawn lighter than it is.
Color FlatColor(Color color) {
    const auto [r, g, b, a] = color;
    if (std::max({r, g, b}) - std::min({r, g, b}) > 0.2f) return color;
    const float brightness = (r + g + b) / 3 * 1.2f + 0.12f;
    return {brightness, brightness, brightness};
}

/// The outline of a part as rings from below to above, each of so many corners.
std::vector<std::vector<Vec3>> RingsOf(const Part& part) {
    const bool isBall = part.shape == Part::Shape::Ball, isRound = isBall || part.shape == Part::Shape::Cylinder;
    std::vector<std::vector<Vec3>> rings;
    const std::vector<float> heights =
        isBall ? std::vector<float>{-0.9f, -0.4f, 0.4f, 0.9f} : std::vector<float>{-1, 1};
    for (const float height : heights) {
        const float up = (height + 1) / 2, width = isBall ? std::sqrt(1 - height * height) : 1;
        const bool isWall = part.shape == Part::Shape::Wall;
        const Vec2 top = isWall ? Vec2(1, 1) : part.top, shift = isWall ? Vec2() : part.shift;
        std::vector<Vec3>& ring = rings.emplace_back();
        const int corners = isRound ? 8 : 4;
        for (int i = 0; i < corners; ++i) {
            const float angle = (static_cast<float>(i) + 0.5f) * 2 * Pi / static_cast<float>(corners);
            const float reach = isRound ? 1.04f : std::sqrt(2.0f);
            ring.push_back(part.place.Point(
                {std::cos(angle) * reach * width * part.half.x * Lerp(1.0f, top.x, up) + shift.x * up,
                 height * part.half.y,
                 std::sin(angle) * reach * width * part.half.z * Lerp(1.0f, top.y, up) + shift.y * up}));
        }
    }
    return rings;
}

class Icon {
public:
    Icon(const Model& model, const View& view, const std::vector<Paint>& paints, Vec2 size) : size(size) {
        const Quat toEye = (Quat::Euler(0, view.heading + (backpacks.contains(model.name) ? 0.0f : 180.0f), 0) *
                            Quat::Euler(view.pitch, 0, 0))
                               .Inverse();
        for (const Part& part : model.parts) {
            if (part.shape == Part::Shape::Water) continue;
            const Vec3 pivot = model.joints[part.joint].pivot;
            const Paint& paint = paints[part.paint];
            const Color color = view.isFlat
                                    ? FlatColor(paint.color)
                                    : Lerp(Color(), paint.color, paint.color.a);  // glass before something bright
            const auto rings = RingsOf(part);
            const auto add = [&](std::vector<Vec3> corners) {
                Vec3 normal;
                for (size_t i = 0; i < corners.size(); ++i)
                    normal = normal + Cross(corners[i], corners[(i + 1) % corners.size()]);
                normal = normal.Normalized();
                const float light = view.isFlat ? 1 : 0.82f + 0.14f * normal.y + 0.07f * normal.z;
                Face face{{}, Color(color.r * light, color.g * light, color.b * light)};
                for (const Vec3 corner : corners) {
                    const Vec3 seen = toEye * (corner + pivot);
                    face.corners.push_back({seen.x, -seen.y, seen.z});
                }
                faces.push_back(std::move(face));
            };
            add({rings.back().rbegin(), rings.back().rend()});
            add(rings.front());
            for (size_t ring = 0; ring + 1 < rings.size(); ++ring) {
                for (size_t i = 0; i < rings[ring].size(); ++i) {
                    const size_t next = (i + 1) % rings[ring].size();
                    add({rings[ring][next], rings[ring][i], rings[ring + 1][i], rings[ring + 1][next]});
                }
            }
        }
        std::erase_if(faces, [](const Face& face) { return face.Normal().z <= 1e-7f; });
        Fit();
        Sort();
    }
    /// With the nearest tones of the file.
    std::string Text(const std::vector<std::pair<char, Color>>& tones) const {
        std::string text;
        for (const Face& face : faces) {
            std::string shape;
            for (const Vec3 corner : face.corners) {
                const std::string point{Letter(corner.x), Letter(corner.y)};
                if (shape.size() < 2 || (shape.substr(shape.size() - 2) != point && shape.substr(0, 2) != point))
                    shape += point;
            }
            if (shape.size() < 6) continue;
            const auto nearest = std::ranges::min_element(
                tones, {}, [&](const auto& tone) { return Difference(tone.second, face.color); });
            text += (text.empty() ? "" : ".") + std::string(1, nearest->first) + shape;
        }
        return text;
    }

private:
    static char Letter(float value) {
        const int number = static_cast<int>(std::lround(value));
        return static_cast<char>(number < 26 ? 'a' + number : 'A' + number - 26);
    }

    /// As large as the drawing allows, in its middle.
    void Fit() {
        Vec2 low(1e9f, 1e9f), high(-1e9f, -1e9f);
        for (const Face& face : faces) {
            for (const Vec3 each : face.corners) {
                low = {Min(low.x, each.x), Min(low.y, each.y)};
                high = {Max(high.x, each.x), Max(high.y, each.y)};
            }
        }
        const float scale = Min((size.x - 2) / (high.x - low.x), (size.y - 2) / (high.y - low.y));
        for (Face& face : faces) {
            for (Vec3& each : face.corners) {
                each = each * scale +
                       Vec3((size.x - (low.x + high.x) * scale) / 2, (size.y - (low.y + high.y) * scale) / 2, 0);
            }
        }
    }

    /// What is behind comes first; what can hardly be seen goes.
    void Sort() {
        constexpr float Step = 0.2f, Least = 0.35f;  // units
        const size_t count = faces.size();
        std::vector<float> seen(count);
        std::vector<std::vector<int>> before(count, std::vector<int>(count));  // by how many dots each hides others
        std::vector<std::pair<float, size_t>> here;
        for (float y = Step / 2; y < size.y; y += Step) {
            for (float x = Step / 2; x < size.x; x += Step) {
                here.clear();
                for (size_t i = 0; i < count; ++i) {
                    if (faces[i].Covers({x, y})) here.emplace_back(faces[i].Depth({x, y}), i);
                }
                if (here.empty()) continue;
                std::ranges::sort(here);
                seen[here[0].second] += Step * Step;
                for (size_t i = 0; i < here.size(); ++i) {
                    for (size_t j = i + 1; j < here.size(); ++j) ++before[here[i].second][here[j].second];
                }
            }
        }
        std::vector<Face> sorted;
        std::vector<size_t> left;
        for (size_t i = 0; i < count; ++i) {
            if (seen[i] >= Least) left.push_back(i);
        }
        while (!left.empty()) {  // next is what hides least of the others
            const auto hidden = [&](size_t face) {
                int sum = 0;
                for (const size_t other : left) sum += std::max(0, before[face][other] - before[other][face]);
                return sum;
            };
            const auto next = std::ranges::min_element(left, {}, hidden);
            sorted.push_back(faces[*next]);
            left.erase(next);
        }
        faces = std::move(sorted);
    }

    const Vec2 size;
    std::vector<Face> faces;
};

}  // namespace

int main(int count, char** arguments) {
    const std::string kind = count > 1 ? arguments[1] : "";
    if (count < 3 || !views.contains(kind)) return std::puts("icons vehicles|weapons|clothes NAME ..."), 1;
    const std::string path = "data/drawings/" + kind + ".json5";
    std::stringstream file;
    file << std::ifstream(path).rdbuf();
    std::string text = file.str();

    const Files files("data");
    World world(files);
    Models& models = world.AddSystem<Graphics>(files, world.GetTime(), nullptr).GetModels();
    const DrawingSet drawings(files);
    std::vector<std::pair<char, Color>> tones;
    const Value all = files.Read("drawings/" + kind + ".json5");
    for (const Value& tone : *all.Find("tones")->AsList())
        tones.emplace_back(tone.Find("tone")->AsText()->front(),
                           Color::Hex(std::stoul(*tone.Find("color")->AsText(), nullptr, 16)));
    for (int i = 2; i < count; ++i) {
        const std::string name = arguments[i], start = "{name: \"" + name + "\", shape: \"";
        const size_t dash = name.find('-'), found = text.find(start);
        if (found == std::string::npos) return std::printf("%s has no line %s\n", path.c_str(), start.c_str()), 1;
        const Model& model = models.Get(name.substr(0, dash));
        std::vector<Paint> paints = model.paints;
        if (dash != std::string::npos)
            paints[model.FindPaint('P')].color = Color::Hex(std::stoul(name.substr(dash + 1), nullptr, 16));
        const size_t shape = found + start.size();
        const Icon icon(model, views.at(kind), paints, drawings.Find(kind + "/" + name)->size);
        text.replace(shape, text.find('"', shape) - shape, icon.Text(tones));
    }
    std::ofstream(path) << text;
}
