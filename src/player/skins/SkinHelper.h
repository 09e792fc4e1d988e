#pragma once

#include "core/Manager.h"
#include "engine/render/StagePart.h"
#include "player/skins/ISkinManager.h"

namespace Vontra::Zan::Common::Skins {

/// {SkinHelper: {itemName: "Weapon/Pistol/Pistol1"}}, beside the model
class SkinHelper final : public Component, public virtual ISkinHelper {
    COMPONENT()
public:
    void SetUp(const std::string& item, Visual& model) {
        itemName = item;
        renderer = &model;
    }
    Visual& GetRenderer() override { return *renderer; }
    const std::string& GetItemName() const override { return itemName; }

private:
    std::string FIELD(itemName, "", "Weapon");
    Ref<Visual> FIELD(renderer);
};

}  // namespace Vontra::Zan::Common::Skins

namespace Vontra {
using namespace Zan::Common::Skins;
}
