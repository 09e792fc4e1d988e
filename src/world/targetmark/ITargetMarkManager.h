#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::TargetMark {

class TargetMarkObject;

struct ShownMark {
    std::string Type;  ///< empty: where he has to go
    Vec3 Position;
};

/// Marks on the screen where things are. Whoever wants one sets it again and again: half a second without that ends it.
class ITargetMarkManager : public virtual IBean {
public:
    // The one of where the player has to go.
    virtual void SetDefaultTarget(Object& target, Vec3 shift = Vec3::Up()) = 0;
    virtual void UpdateSetDefaultTargetPoint(Vec3 point) = 0;
    virtual void ClearDefaultTarget() = 0;

    // Of things with an id. The type is a key of TargetMarkNames.
    virtual void SetTarget(const std::string& targetType, int targetID, Vec3 position, Vec3 offset = {}) = 0;
    virtual void RemoveTargetMark(int targetID) = 0;
    virtual TargetMarkObject* GetMarkObjectByID(int id) const = 0;  ///< or null
    /// Its type.
    virtual std::optional<std::string> IsIDMarked(int id) const = 0;

    /// What the player is shown now.
    virtual std::vector<ShownMark> GetShownMarks() const = 0;
};

}  // namespace Vontra::Zan::Mission::TargetMark

namespace Vontra {
using namespace Zan::Mission::TargetMark;
}
