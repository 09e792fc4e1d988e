#pragma once

#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Something that floats or stands where the player should look, as long as a task wants it. It comes from the pool.
class Marker {
public:
    /// Moves it if it is there already.
    void Show(const Template& prefab, Vec3 position, Quat rotation = {});
    void Hide();

private:
    Inject<IPoolManager> poolManager;
    Ref<Object> shown;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks

namespace Vontra {
using namespace Zan::Mission::QuestManager::Tasks;
}
