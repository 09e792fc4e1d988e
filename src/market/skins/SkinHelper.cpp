#include "core/Manager.h"
#include "engine/render/StagePart.h"
#include "market/skins/ISkinManager.h"

namespace Vontra::Zan::Common::Skins {

/// {SkinHelper: {itemName: "Weapon/Pistol/Pistol1"}}, beside the model
class SkinHelper final : public Component, public virtual ISkinHelper {
    COMPONENT()

    std::string FIELD(itemName, "", "Weapon");
    Ref<Visual> FIELD(renderer);

    Visual& GetRenderer() override { return *renderer; }
    const std::string& GetItemName() const override { return itemName; }
};

}  // namespace Vontra::Zan::Common::Skins
