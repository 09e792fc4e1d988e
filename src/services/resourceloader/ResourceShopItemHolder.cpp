#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/objects/ObjectReader.h"
#include "engine/render/StagePart.h"
#include "player/skins/ISkinManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ShopItemInfo.h"
#include "services/resourceloader/IResourceComponent.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Common::ResourceLoader {

namespace {

/// Shows one item that can be bought.
struct ItemHolder {
    std::string FIELD_AS(name, "Name", "", "Buff, Clothes, Item, StatSkill, Vehicle, Weapon, AbilityName, Skin");
    Ref<Object> FIELD_AS(place, "Place");

    Ref<Object> spawnedModel;
    Ref<Visual> objectRenderer;  // wears another material than its own
    Material originalMaterial;
};

}  // namespace

/// Puts items on display: those that the player hasn't bought yet are greyed out.
class ResourceShopItemHolder final : public Component, public virtual IResourceComponent {
    COMPONENT()

    std::vector<ItemHolder> FIELD(holders);
    Material FIELD(materialForNotBoughtItem);

    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IStorageManager> storageManager;
    Inject<ISkinManager> skinManager;

    void Init() override {
        storageManager->AddListener<StorageItemBoughtEvent>(On<&ResourceShopItemHolder::OnItemBought>(this));
        for (ItemHolder& holder : holders) Show(holder);
    }
    void DeInit() override {
        storageManager->RemoveListener<StorageItemBoughtEvent>(On<&ResourceShopItemHolder::OnItemBought>(this));
        for (ItemHolder& holder : holders) TakeDown(holder);
    }
    void OnItemBought(const StorageEventParametrs& parameters) {
        for (ItemHolder& holder : holders) {
            if (holder.name != parameters.ItemId) continue;
            TakeDown(holder);
            Show(holder);
        }
    }

    void Show(ItemHolder& holder) {
        const Template& shopModel = databaseManager->GetInfo<ShopItemInfo>(holder.name).shopModel;
        if (!shopModel) return;
        Object& model = poolManager->GetFromPool(shopModel);
        model.SetParent(holder.place.Get(), Keep::LocalPose);
        holder.spawnedModel = &model;
        if (!storageManager->IsItemBought(holder.name)) {
            GreyOut(holder, FindComponentBelow<Visual>(model));
        } else if (auto* const skinHelper = FindComponent<ISkinHelper>(model)) {
            skinManager->SetUpSkinOnModel(*skinHelper, SkinChoice::Current);
        }
    }
    void GreyOut(ItemHolder& holder, Visual* renderer) {
        if (!renderer) return;
        holder.objectRenderer = renderer;
        holder.originalMaterial = renderer->GetMaterial();
        renderer->SetMaterial(materialForNotBoughtItem);
    }
    void TakeDown(ItemHolder& holder) {
        if (holder.objectRenderer) holder.objectRenderer->SetMaterial(holder.originalMaterial);
        holder.objectRenderer = {};
        poolManager->ReturnToPool(holder.spawnedModel.Get());
        holder.spawnedModel = {};
    }
};

}  // namespace Vontra::Zan::Common::ResourceLoader
