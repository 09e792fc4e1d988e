#pragma once

#include <memory>

#include "engine/data/Assets.h"
#include "engine/math/Bounds.h"
#include "engine/objects/Component.h"
#include "engine/physics/PhysicsMaterial.h"

class btCollisionShape;

namespace engine {

namespace bullet {
class Simulation;
struct Fixture;
}  // namespace bullet

class Body;

/// Gives its object a shape that others bump into and that queries meet. It belongs to the nearest body above it;
/// without one it stands still, or goes where its object is put.
class Collider : public Component {
public:
    ~Collider() override;

    /// A trigger lets everything through and tells who is inside; see TriggerReceiver.
    bool IsTrigger() const { return trigger; }
    void SetTrigger(bool value);
    /// None is the usual one.
    Asset<PhysicsMaterial> Material() const { return material; }
    void SetMaterial(Asset<PhysicsMaterial> value);

    /// The nearest running one on its object or above, or null.
    Body* GetBody() const;
    Bounds WorldBounds() const;
    /// The point itself if it is inside. A mesh answers for its bounds.
    Vec3 ClosestPoint(Vec3 point) const;

protected:
    Collider();
    /// To be called when what MakeShape reads has changed.
    void Reshape();

private:
    friend class bullet::Simulation;

    virtual std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const = 0;
    virtual Vec3 ShapeCenter() const { return {}; }  ///< before scaling

    /// `use(shape, place)`, also while this is switched off.
    template <class Use>
    auto WithShape(Use use) const;

    void OnEnabled() override;
    void OnMoved() override;
    void OnLayerChanged() override;
    void OnDisabled() override;

    bool FIELD(trigger);
    Asset<PhysicsMaterial> FIELD(material);

    std::unique_ptr<bullet::Fixture> fixture;  // while it runs
};

}  // namespace engine
