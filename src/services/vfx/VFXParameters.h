#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "services/uicamera/IUICameraManager.h"
#include "services/vfx/VisualEffectType.h"

namespace Vontra::Zan::Global::VFX {

/// Which effect, and where. Whoever shows effects often keeps such a record and refills it each time.
struct VFXParameters {
    std::string EffectType;
    int InstanceIdentificator;  ///< one effect can be seen at several places at a time: once for each of these

    explicit VFXParameters(std::string type = VisualEffectType::None, int id = 0)
        : EffectType(std::move(type)), InstanceIdentificator(id) {}
    virtual ~VFXParameters() = default;
};

struct SimplePointVFXParameters : VFXParameters {
    Vec3 Position;

    SimplePointVFXParameters() = default;
    explicit SimplePointVFXParameters(std::string type) : VFXParameters(std::move(type), 1) {}

    void Set(Vec3 position) { Position = position; }
};

struct SizedExplosionParametrs : SimplePointVFXParameters {
    float Radius = 0;  ///< m

    using SimplePointVFXParameters::SimplePointVFXParameters;

    void Set(Vec3 position, float radius) {
        Position = position;
        Radius = radius;
    }
};

struct VoidZoneEffectParametrs : SimplePointVFXParameters {
    float Radius = 0;  ///< m, when it is round; 0: a box
    Quat Rotation;     // These two when it is a box;
    Vec3 Size;         // m

    using SimplePointVFXParameters::SimplePointVFXParameters;

    void Set(Vec3 position, float radius) {
        Position = position;
        Radius = radius;
    }
    void Set(Vec3 position, Quat rotation, Vec3 size) {
        Radius = 0;
        Position = position;
        Rotation = rotation;
        Size = size;
    }
};

struct SimpleDirectedVFXParameters : VFXParameters {
    Vec3 Position;
    Vec3 Direction;  ///< of any length

    using VFXParameters::VFXParameters;

    void Set(Vec3 position, Vec3 direction) {
        Position = position;
        Direction = direction;
    }
};

/// The way of a bullet.
struct ShotTracerVFXParameters : VFXParameters {
    Vec3 position;
    Vec3 direction;
    float length = 0;  ///< m

    using VFXParameters::VFXParameters;

    void Set(Vec3 from, Vec3 towards, float metres) {
        position = from;
        direction = towards;
        length = metres;
    }
};

/// An effect that follows an object. It is one of its own for each object.
struct ParentedVFXParameters : VFXParameters {
    Ref<Object> Parent;

    ParentedVFXParameters() = default;
    ParentedVFXParameters(std::string type, Object* parent) { Set(std::move(type), parent); }

    /// Without an object nothing changes.
    void Set(std::string type, Object* parent) {
        if (!parent) return;
        EffectType = std::move(type);
        InstanceIdentificator = parent->Id();
        Parent = parent;
    }
};

/// Smoke that stays behind where a wheel slips.
struct TireParentedVFXParameters : ParentedVFXParameters {
    Vec3 ParentVelocity;  ///< m/s
    Vec3 EmitPosition;

    using ParentedVFXParameters::ParentedVFXParameters;

    using ParentedVFXParameters::Set;
    void Set(Vec3 parentVelocity, Vec3 emitPosition) {
        ParentVelocity = parentVelocity;
        EmitPosition = emitPosition;
    }
};

/// Something round an object.
struct SizedBoxEffectParametrs : ParentedVFXParameters {
    Vec3 Dimensions;  ///< m
    Vec3 PosOffset;   ///< m, seen from the object

    void Set(std::string type, Object* parent, Vec3 positionOffset, Vec3 dimensions) {
        ParentedVFXParameters::Set(std::move(type), parent);
        PosOffset = positionOffset;
        Dimensions = dimensions;
    }
};

/// Something in a screen of the menu, which belongs to one of its widgets.
struct BaseUIVFXParameters : VFXParameters {
    Ref<Object> TargetRect;
    Vec3 WorldPosition;
    float ScreenHeight = 0;  ///< m, that the camera sees there

    /// `viewPosition` goes from (0, 0) at the screen's lower left to (1, 1).
    BaseUIVFXParameters(std::string type, Object& targetRect, Vec2 viewPosition, const IUICameraManager& uiCamera)
        : VFXParameters(std::move(type), targetRect.Id()), TargetRect(&targetRect) {
        SetViewPosition(viewPosition, uiCamera);
    }
    void SetViewPosition(Vec2 viewPosition, const IUICameraManager& uiCamera) {
        const float depth = uiCamera.GetFarClipPlane() / 2;
        WorldPosition = uiCamera.ViewportToWorldPoint({viewPosition.x, viewPosition.y, depth});
        ScreenHeight =
            Distance(uiCamera.ViewportToWorldPoint({0, 0, depth}), uiCamera.ViewportToWorldPoint({0, 1, depth}));
    }
};

}  // namespace Vontra::Zan::Global::VFX

namespace Vontra {
using namespace Zan::Global::VFX;
}
