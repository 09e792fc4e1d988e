#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::QuestManager {

/// How those hold themselves who wait for him.
class IQuestActorPosture : public virtual IBean {
public:
    /// m, from where the head of that one is when he stands to where it is: who has heard shots cowers. By his place in
    /// the list.
    virtual Vec3 GetQuestActorStoop(int index) const = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
