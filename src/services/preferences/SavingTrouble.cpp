#include "core/Names.h"
#include "engine/objects/Component.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/World.h"
#include "engine/platform/preferences/Preferences.h"

namespace Vontra::Zan::Global::Preferences {

/// Tells the player for as long as his progress doesn't reach the disk.
class SavingTrouble final : public Component {
    COMPONENT()

    Ref<Object> PART(notice);

    const engine::Preferences* preferences = nullptr;

    void OnCreated() override { preferences = &GetWorld().Get<engine::Preferences>(); }
    void OnFrame() override { notice->SetActive(!preferences->Failure().empty()); }
};

}  // namespace Vontra::Zan::Global::Preferences
