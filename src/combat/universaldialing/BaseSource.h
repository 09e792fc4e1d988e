#pragma once

#include "combat/universaldialing/ISourceWithID.h"
#include "engine/objects/Component.h"
#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::Common {

class BaseSource : public Component, public virtual ISourceWithID {
public:
    void Init(int newId, Object& newTransform) {
        id = newId;
        RootTransform = &newTransform;
    }

    int GetID() const override { return id; }
    Vec3 GetMainObjectPosition() const override { return RootTransform->Pose().Position(); }
    Quat GetMainObjectRotation() const override { return RootTransform->Pose().Rotation(); }
    Object* GetMainObjectTransform() const override { return RootTransform.Get(); }
    Collider* GetSourceCollider() override;
    bool IsInited() const override { return static_cast<bool>(RootTransform); }

private:
    Ref<Object> RootTransform;
    int id = 0;
    Ref<Collider> sourceCollider;
};

}  // namespace Vontra::Zan::Mission::Common

namespace Vontra {
using namespace Zan::Mission::Common;
}
