#include "engine/math/Polygons.h"

#include <algorithm>
#include <clipper.hpp>

#include "engine/math/Scalar.h"

namespace engine {

namespace {

using namespace ClipperLib;

constexpr float PerMetre = 1000;
constexpr double Roundness = 0.15 * PerMetre;  // that a round corner may be off

Path ToClipper(const Outline& outline) {
    Path path;
    for (const Vec2 point : outline)
        path.emplace_back(std::llround(point.x * PerMetre), std::llround(point.y * PerMetre));
    return path;
}
Paths ToClipper(const std::vector<Outline>& outlines) {
    Paths paths;
    for (const Outline& outline : outlines) paths.push_back(ToClipper(outline));
    return paths;
}
Outline FromClipper(const Path& path) {
    Outline outline;
    for (const IntPoint& point : path) {
        outline.emplace_back(static_cast<float>(point.X) / PerMetre, static_cast<float>(point.Y) / PerMetre);
    }
    return outline;
}
std::vector<Outline> FromClipper(const Paths& paths) {
    std::vector<Outline> outlines;
    for (const Path& path : paths) outlines.push_back(FromClipper(path));
    return outlines;
}

std::vector<Outline> Combine(ClipType how, const std::vector<Outline>& one, const std::vector<Outline>& other) {
    Clipper clipper;
    clipper.AddPaths(ToClipper(one), ptSubject, true);
    clipper.AddPaths(ToClipper(other), ptClip, true);
    Paths result;
    clipper.Execute(how, result, pftNonZero, pftNonZero);
    CleanPolygons(result, 2);
    std::erase_if(result, [](const Path& path) { return path.size() < 3; });
    return FromClipper(result);
}

void CollectPieces(const PolyNode& parent, std::vector<std::vector<Outline>>& pieces) {
    for (const PolyNode* outer : parent.Childs) {
        std::vector<Outline>& piece = pieces.emplace_back();
        piece.push_back(FromClipper(outer->Contour));
        for (const PolyNode* hole : outer->Childs) piece.push_back(FromClipper(hole->Contour));
        for (const PolyNode* hole : outer->Childs) CollectPieces(*hole, pieces);
    }
}

/// An outline's edge that isn't level, from its lower to its upper end.
struct Edge {
    Vec2 low, high;

    float At(float y) const { return Lerp(low.x, high.x, (y - low.y) / (high.y - low.y)); }
};

struct Slice {
    size_t left, right;  // edges
    float from;
};

Trapezoid Close(const Slice& slice, float to, const std::vector<Edge>& edges) {
    const Edge &left = edges[slice.left], &right = edges[slice.right];
    return {slice.from, to, left.At(slice.from), right.At(slice.from), left.At(to), right.At(to)};
}

}  // namespace

bool Trapezoid::IsRectangle() const {
    constexpr float Same = 0.005f;
    return std::fabs(lowLeft - highLeft) < Same && std::fabs(lowRight - highRight) < Same;
}

Polygons::Polygons(const std::vector<Outline>& shapes) {
    Paths paths = ToClipper(shapes);
    for (Path& path : paths) {
        if (!Orientation(path)) ReversePath(path);
    }
    outlines = Combine(ctUnion, FromClipper(paths), {});
}

Polygons Polygons::Rectangle(Vec2 low, Vec2 high) {
    Polygons result;
    result.outlines = {{low, {high.x, low.y}, high, {low.x, high.y}}};
    return result;
}

Polygons Polygons::Line(const Outline& middle, float width) {
    ClipperOffset offset(3, Roundness);
    offset.AddPath(ToClipper(middle), jtMiter, etOpenButt);
    Paths result;
    offset.Execute(result, width / 2 * PerMetre);
    Polygons line;
    line.outlines = FromClipper(result);
    return line;
}

float Polygons::Area() const {
    double sum = 0;
    for (const Path& path : ToClipper(outlines)) sum += ClipperLib::Area(path);
    return static_cast<float>(sum / PerMetre / PerMetre);
}

bool Polygons::Contains(Vec2 point) const {
    bool isInside = false;
    for (const Outline& outline : outlines) {
        Vec2 a = outline.back();
        for (const Vec2 b : outline) {  // counts the edges to its right
            if ((a.y > point.y) != (b.y > point.y) && point.x < Lerp(a.x, b.x, (point.y - a.y) / (b.y - a.y))) {
                isInside = !isInside;
            }
            a = b;
        }
    }
    return isInside;
}

Polygons Polygons::operator+(const Polygons& other) const {
    Polygons result;
    result.outlines = Combine(ctUnion, outlines, other.outlines);
    return result;
}
Polygons Polygons::operator-(const Polygons& other) const {
    Polygons result;
    result.outlines = Combine(ctDifference, outlines, other.outlines);
    return result;
}
Polygons Polygons::operator&(const Polygons& other) const {
    Polygons result;
    result.outlines = Combine(ctIntersection, outlines, other.outlines);
    return result;
}

Polygons Polygons::Wider(float by, Corners corners) const {
    ClipperOffset offset(3, Roundness);
    offset.AddPaths(ToClipper(outlines), corners == Corners::Round ? jtRound : jtMiter, etClosedPolygon);
    Paths result;
    offset.Execute(result, by * PerMetre);
    Polygons wider;
    wider.outlines = FromClipper(result);
    return wider;
}

std::vector<Polygons> Polygons::Pieces() const {
    Clipper clipper;
    clipper.AddPaths(ToClipper(outlines), ptSubject, true);
    PolyTree tree;
    clipper.Execute(ctUnion, tree, pftNonZero);
    std::vector<std::vector<Outline>> found;
    CollectPieces(tree, found);
    std::vector<Polygons> pieces;
    for (std::vector<Outline>& each : found) pieces.emplace_back().outlines = std::move(each);
    return pieces;
}

/// Walks upwards from corner to corner; what lies between the same two edges for several steps stays one piece.
std::vector<Trapezoid> Polygons::Divide() const {
    std::vector<Edge> edges;
    std::vector<float> steps;
    for (const Outline& outline : outlines) {
        for (size_t i = 0; i < outline.size(); ++i) {
            const Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
            if (a.y != b.y) edges.push_back(a.y < b.y ? Edge{a, b} : Edge{b, a});
            steps.push_back(a.y);
        }
    }
    std::sort(steps.begin(), steps.end());
    steps.erase(std::unique(steps.begin(), steps.end()), steps.end());

    std::vector<Trapezoid> result;
    std::vector<Slice> open, next;
    std::vector<size_t> crossed;
    for (size_t step = 0; step + 1 < steps.size(); ++step) {
        const float middle = (steps[step] + steps[step + 1]) / 2;
        crossed.clear();
        for (size_t i = 0; i < edges.size(); ++i) {
            if (edges[i].low.y < middle && edges[i].high.y > middle) crossed.push_back(i);
        }
        std::sort(crossed.begin(), crossed.end(),
                  [&](size_t a, size_t b) { return edges[a].At(middle) < edges[b].At(middle); });
        next.clear();
        for (size_t i = 0; i + 1 < crossed.size(); i += 2) next.push_back({crossed[i], crossed[i + 1], steps[step]});
        for (const Slice& slice : open) {
            const auto goesOn = std::find_if(next.begin(), next.end(), [&](const Slice& each) {
                return each.left == slice.left && each.right == slice.right;
            });
            if (goesOn == next.end()) {
                result.push_back(Close(slice, steps[step], edges));
            } else {
                goesOn->from = slice.from;
            }
        }
        open.swap(next);
    }
    for (const Slice& slice : open) result.push_back(Close(slice, steps.back(), edges));
    std::erase_if(result, [](const Trapezoid& each) { return each.Area() < 0.01f; });
    return result;
}

}  // namespace engine
