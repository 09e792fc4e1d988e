#pragma once

#include "combat/universaldialing/IDialableManager.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::UniversalDialing::AerostatAttacher {

class IAerostatAttacherManager : public virtual IDialableManager {
public:
    /// A balloon has hooked itself to it at that point.
    virtual void AttachAerostat(int targetID, Vec3 worldAttachPoint) = 0;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::AerostatAttacher

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::AerostatAttacher;
}
