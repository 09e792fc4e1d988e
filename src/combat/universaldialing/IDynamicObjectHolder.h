#pragma once

#include "combat/universaldialing/IDialableManager.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::UniversalDialing::DynamicObject {

class IDynamicObjectHolder : public virtual IDialableManager {
public:
    /// Takes it out of a ball that a quest needs free.
    virtual void ClearAreaFromObject(int idObject, Vec3 worldPos, float radius, bool forceClear) = 0;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::DynamicObject

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::DynamicObject;
}
