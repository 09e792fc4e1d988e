/*
 * Pure interfaces that give the measures of a shape, and the matrix that takes them from its own
 * space to the world.
 */
#pragma once

#include "core/Names.h"
#include "engine/math/Matrix.h"

namespace Vontra::Zan::Common::Topologies {

/// A shape in the space of its object.
class ITopology {
public:
    virtual ~ITopology() = default;
    virtual Matrix LocalToWorldMatrix() const = 0;
};

// The base is virtual, so a class that is several shapes has one ITopology.
class IBox : public virtual ITopology {
public:
    virtual Vec3 Size() const = 0;
    virtual Quat Rotation() const = 0;
    virtual Vec3 Center() const = 0;
};

class ISphere : public virtual ITopology {
public:
    virtual Vec3 Center() const = 0;
    virtual float Radius() const = 0;
};

}  // namespace Vontra::Zan::Common::Topologies
