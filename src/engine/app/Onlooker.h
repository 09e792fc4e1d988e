#pragma once

#include "engine/objects/Component.h"

namespace engine {

class Camera;

/// A camera that films something from beside it, in place of the game's own.
class Onlooker final : public Component {
    COMPONENT()
public:
    /// `from`: m, seen from the object as it stands now; it keeps that place whichever way the object turns.
    void Watch(const Object& object, Vec3 from, Camera& instead);

private:
    void OnAfterFrame() override;
    void OnDestroyed() override;

    Ref<const Object> watched;
    Ref<Camera> replaced;
    Vec3 distance;  // m
};

}  // namespace engine
