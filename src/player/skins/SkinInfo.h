#pragma once

#include "engine/render/Material.h"
#include "services/items/RewardType.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Common::Skins {

/// One texture of a skin, and where it goes.
struct SkinTextureInfo {
    engine::Material FIELD_AS(material, "Material");
    std::string FIELD(TextureAddress);
    std::string FIELD(ShaderPropertyName);  ///< empty: it is the material's main one
};

/// Another look of an item.
struct SkinInfo : ShopItemInfo {
    RECORD()
    std::string FIELD(belongsItemName, "", "Weapon");
    std::vector<SkinTextureInfo> FIELD(skinTextureInfos);
    bool FIELD(defaultSkin);  ///< his without being bought, and worn until he chooses another one

    RewardType GetRewardType() const override { return RewardType::Skin; }
    bool IsPluralReward() const override { return false; }
};

}  // namespace Vontra::Zan::Common::Skins

namespace Vontra {
using namespace Zan::Common::Skins;
}
