#pragma once

#include <string>
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"

namespace engine {

/// A solid with eight corners and no dents. The bits of a corner's number say on which side it lies: 1 is x, 2 y, 4 z.
struct Hull {
    Vec3 corners[8];
};

/// One solid of a model: a box, a cylinder or a ball with round edges.
struct Part {
    enum class Shape : unsigned char {
        Box,
        Cylinder,  ///< upright
        Ball,
        Plate,  ///< a painted rectangle: has no thickness and throws no shadow
        Wall,   ///< a box with windows on its sides
        Water,  ///< a rectangle with waves; what its sizes mean is told in Water.vert.glsl
    };

    Matrix place;        ///< of its centre, seen from its joint
    Vec3 half;           ///< m
    float rounding = 0;  ///< m
    Vec2 top{1,
             1};  ///< x and z of the upper end, as shares of the lower one's; walls: m between windows, across and up
    Vec2 shift;   ///< m, x and z of the upper end; walls: the glass's share of that, across and up
    Shape shape = Shape::Box;
    unsigned char paint = 0;  ///< index into the model's paints
    unsigned char joint = 0;  ///< index into the model's joints

    Vec3 Reach() const;   ///< half the size of a box round it
    Hull AsHull() const;  ///< as if it were a box
};

/// A colour of a model, known by a letter, so that each copy can have its own.
struct Paint {
    char letter = 'P';
    Color color;     ///< as seen in a picture; below 1 in alpha it is glass
    float glow = 0;  ///< light of its own, as a share of its colour
};

/// Where a part of a model turns.
struct Joint {
    std::string name;
    int parent = -1;  ///< an earlier one; only the first, the body, has none
    Vec3 pivot;       ///< at rest, seen from the model's origin
};

/// A lamp of a model: what it lights on the ground at night, and the shine round itself.
struct Light {
    Vec3 at;  ///< m, seen from its joint
    int joint = 0;
    Color color;
    Vec2 reach;       ///< m, half the lit patch's size: x and z
    float ahead = 0;  ///< m, from the lamp to the patch's middle, along z
    float halo = 0;   ///< m, radius of the shine
};

/// The dark patch where a model meets the ground.
struct Contact {
    float darkness = 0;  ///< 0 to 1
    float width = 0;     ///< m, from the model's foot to where it ends
    Vec2 center, half;   ///< m, the foot: x and z
};

/// A thing put together from parts, as data describes it.
struct Model {
    std::string name;
    std::vector<Part> parts;
    std::vector<Paint> paints;
    std::vector<Joint> joints;
    std::vector<Light> lights;
    Contact contact;
    Bounds bounds;               ///< at rest
    std::vector<Bounds> solids;  ///< what others bump into where it stands as scenery
    std::vector<Hull> hulls;     ///< the same for what isn't a box along the axes
    std::string layer;           ///< the name of the one on which that is then; empty: that of its object

    int FindJoint(std::string_view name) const;  ///< -1: none
    int FindPaint(char letter) const;            ///< -1: none
    /// One box round its solids, if it has any: mirrors and the like stick out of that.
    Bounds SolidBounds() const;
    /// To be called when all parts are there.
    void Measure();
};

}  // namespace engine
