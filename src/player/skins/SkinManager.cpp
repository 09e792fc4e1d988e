#include <algorithm>
#include <memory>
#include <stdexcept>

#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "core/loadassetmanager/ILoadAssetManager.h"
#include "core/loadassetmanager/LoadAssetsHelper.h"
#include "core/pool/IReturnWatcher.h"
#include "engine/objects/Search.h"
#include "player/skins/ISkinManager.h"
#include "player/skins/SkinInfo.h"
#include "services/content/IDatabaseManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Common::Skins {

class SkinManager final : public Component,
                          public virtual ISkinManager,
                          public virtual IReturnWatcher,
                          public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* SkinSavePrefix = "skin";

    engine::Material FIELD(dummyMaterial);  ///< until a skin's own texture is there

    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IStorageManager> storageManager;
    Inject<ILoadAssetManager> loadAssetManager;

    std::vector<const SkinInfo*> skinInfos;
    OrderedMap<const ISkinHelper*, std::unique_ptr<DynamicLoadAssetHelper>> helpers;

    /// The storage gives a new player his first skins.
    const TypeList* PostResolveDependency() const override {
        return Dependencies<IDatabaseManager, IPreferenceManager>();
    }
    void PostResolved() override { skinInfos = databaseManager->GetAllInfoByType<SkinInfo>(); }

    const SkinInfo* HaveSkinInfoForItem(const std::string& itemName) const override {
        const std::string chosen = preferenceManager->LoadValue(SkinSavePrefix + itemName, std::string());
        const SkinInfo* const skin = Find([&](const SkinInfo& each) { return each.GetName() == chosen; });
        return skin ? skin : DefaultSkinOf(itemName);
    }
    const SkinInfo* DefaultSkinOf(const std::string& itemName) const {
        return Find([&](const SkinInfo& each) { return each.defaultSkin && each.belongsItemName == itemName; });
    }
    template <class Matches>
    const SkinInfo* Find(Matches matches) const {
        const auto found = std::ranges::find_if(skinInfos, [&](const SkinInfo* each) { return matches(*each); });
        return found != skinInfos.end() ? *found : nullptr;
    }

    void ChangeSkinActive(const std::string& skinName) override {
        const SkinInfo* const skin = Find([&](const SkinInfo& each) { return each.GetName() == skinName; });
        if (!skin) throw std::runtime_error("no skin with name: " + skinName);
        preferenceManager->SaveValue(SkinSavePrefix + skin->belongsItemName, skinName);
        RaiseEvent<SkinEvent>({skin->belongsItemName, skinName});
    }

    void SetUpSkinOnModel(ISkinHelper& skinHelper, SkinChoice choice) override {
        DeactivateSkin(skinHelper);
        const std::string& item = skinHelper.GetItemName();
        const SkinInfo* const skin = choice == SkinChoice::Default ? DefaultSkinOf(item) : HaveSkinInfoForItem(item);
        if (!skin) return;
        auto helper = std::make_unique<DynamicLoadAssetHelper>();
        for (const SkinTextureInfo& texture : skin->skinTextureInfos) {
            if (texture.ShaderPropertyName.empty()) {
                helper->AddTextureAsset(texture.TextureAddress, texture.material, dummyMaterial,
                                        skinHelper.GetRenderer());
            } else {
                helper->AddSubTextureAsset(texture.TextureAddress, texture.ShaderPropertyName, texture.material);
            }
        }
        loadAssetManager->LoadAssetHelperActivated(*helper);
        helpers[&skinHelper] = std::move(helper);
    }
    void DeactivateSkin(ISkinHelper& skinHelper) override {
        auto* const helper = helpers.Find(&skinHelper);
        if (!helper) return;
        loadAssetManager->LoadAssetHelperDeactivated(**helper);
        helpers.Remove(&skinHelper);
        skinHelper.GetRenderer().SetMaterial({});
    }

    void ReturnedToPool(Object& object) override {
        if (auto* helper = FindComponent<ISkinHelper>(object)) DeactivateSkin(*helper);
    }

    std::vector<SkinDetail> GetSkinInfoForItem(const std::string& itemName) const override {
        const SkinInfo* const current = HaveSkinInfoForItem(itemName);
        std::vector<SkinDetail> details;
        for (const SkinInfo* const skin : skinInfos) {
            if (skin->belongsItemName != itemName) continue;
            details.push_back(
                {skin->defaultSkin || storageManager->IsItemBought(skin->GetName()), skin == current, skin});
        }
        return details;
    }
};

}  // namespace Vontra::Zan::Common::Skins
