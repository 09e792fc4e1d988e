#include "core/Manager.h"
#include "market/skins/ISkinManager.h"

namespace Vontra::StandIns {

/// There are no skins yet: models keep the looks that they have.
class SkinManager final : public Component, public virtual ISkinManager {
    COMPONENT()

    void ChangeSkinActive(const std::string&) override {}
    void SetUpSkinOnModel(ISkinHelper&, SkinChoice) override {}
    void DeactivateSkin(ISkinHelper&) override {}
};

}  // namespace Vontra::StandIns
