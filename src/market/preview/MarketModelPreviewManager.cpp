/*
 * Brings the shop that belongs to a mascot or an item, puts the dressed figure and the camera into
 * it, and takes both home when the show stops. A wish for a shop goes through Load, which starts
 * loading, notes the name while another load is under way, or shows the item at once. OnLoaded
 * then swaps the shops and fills the new one. Meanwhile the item waits in lastShopItemInfo, and
 * LoadedCutscene, resourceState and isNeedStopPreview tell later calls how far things are. One
 * shop loads at a time, and the old one stays in view until the new one has come.
 */
#include <algorithm>
#include <optional>

#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "engine/base/Log.h"
#include "engine/math/Random.h"
#include "market/mascots/IMascotManager.h"
#include "market/mascots/MascotInfo.h"
#include "market/mascots/MascotNames.h"
#include "market/mechanics/IMechanicsManager.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "market/preview/MarketCutSceneController.h"
#include "market/preview/MarketPreviewCutsceneInfo.h"
#include "player/input/IInputManager.h"
#include "services/items/ClothesInfo.h"
#include "services/light/ILightManager.h"
#include "services/resourceloader/IResourceLoadManager.h"
#include "services/resourceloader/ResourceInfo.h"
#include "services/storage/IStorageManager.h"
#include "services/uicamera/IUICameraManager.h"

namespace Vontra::Zan::Global::Market {

using Common::ResourceLoader::ResourceInfo;

/// Behind the menu's widgets is a seller's shop, and in it the player's figure with what he looks at. Without a shop
/// the figure stands on its street.
class MarketModelPreviewManager final : public Component,
                                        public virtual IMarketModelPreviewManager,
                                        public virtual IPostResolved {
    COMPONENT()

    std::vector<std::string> FIELD(defaultMarketPreviewItemNames, {}, "MarketPreviewItemInfoName");

    Inject<IDatabaseManager> databaseManager;
    Inject<IInputManager> inputManager;
    Inject<Light::ILightManager> lightManager;
    Inject<IMascotManager> mascotManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IPoolManager> poolManager;
    Inject<IResourceLoadManager> resourceLoadManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IUICameraManager> uiCameraManager;
    Inject<Random> random;
    Inject<ShopMannequin> mannequin;
    Inject<Storage::IStorageManager> storageManager;

    /// Where something is while there is no shop.
    struct Home {
        Ref<Object> parent;
        Vec3 position;
        Quat rotation;
    };
    Home mannequinHome, cameraHome;

    ResourceState resourceState = ResourceState::None;
    std::string LoadedCutscene;                      // or the one that is being loaded
    std::string nextCutSceneNameToLoad;              // empty: none
    bool isNeedStopPreview = false;                  // as soon as the shop has come
    // Not owned: the info has to live until the shop has come.
    const ShopItemInfo* lastShopItemInfo = nullptr;  // waits for its shop; null: none does
    Ref<Object> loadedCutSceneObject, loadedInterior;
    Ref<MarketCutSceneController> cutSceneController;
    Light::LightType lightType{};  // that others have switched on
    Ref<Object> shopModel;         // of the item, beside the figure

    void PostResolved() override {
        mannequin->Init();
        const Transform& pose = mannequin->Pose();
        // Has to be taken before a shop moves the figure and the camera, as a later pose would be
        // one inside a shop.
        mannequinHome = {mannequin->Owner().Parent(), pose.LocalPosition(), pose.LocalRotation()};
        cameraHome = {{}, uiCameraManager->GetCameraPosition(), Quat::Euler(uiCameraManager->GetCameraRotation())};
        inputManager->SubscribeToInputEvent(InputType::Horizontal, On<&MarketModelPreviewManager::Turn>(this));
    }
    void OnStarted() override { ShowItem(nullptr); }

    // -- Which shop

    void StartPreview(const std::string& mascotName) override { Load(CutsceneOf(mascotName)); }
    void StartDefaultPreview() override { Load(random->Pick(defaultMarketPreviewItemNames, {})); }
    // An unknown mascot gives an empty name; one without a mechanic gets the shop of level 0.
    std::string CutsceneOf(const std::string& mascotName) const {
        const MascotInfo* const mascot = mascotManager->GetMascotInfo(mascotName);
        if (!mascot) return {};
        const bool hasMechanic = !mascot->mechanicName.empty();
        return mascot->GetMarketPreviewItemContainer(
            hasMechanic ? mechanicsManager->GetMechanicLevel(mascot->mechanicName) : 0);
    }
    // The item's own shop comes first, then that of mascotBeforeBuyOwner as long as the item isn't
    // bought, then that of mascotOwner. The second is passed over when it is empty or OnlyForIAP.
    std::string CutsceneOf(const ShopItemInfo& item) const {
        if (!item.customMarketPreviewCutsceneName.empty()) return item.customMarketPreviewCutsceneName;
        const bool comesFromAnother = !item.mascotBeforeBuyOwner.empty() &&
                                      item.mascotBeforeBuyOwner != MascotNames::OnlyForIAP &&
                                      !storageManager->IsItemBought(item.GetName());
        return CutsceneOf(comesFromAnother ? item.mascotBeforeBuyOwner : item.mascotOwner);
    }

    // -- It comes

    void Load(const std::string& name) {
        // A new wish overrules a stop that still waits for the running load.
        isNeedStopPreview = false;
        if (resourceState == ResourceState::ResourceIsLoading) {
            // The running load isn't broken off, and the last name counts: if B and then C are
            // asked for while A loads, B is never loaded.
            nextCutSceneNameToLoad = name;
            return;
        }
        const auto* const info = databaseManager->FindInfo<MarketPreviewCutsceneInfo>(name);
        const bool isThere = info && databaseManager->FindInfo<ResourceInfo>(info->cutSceneResourceName);
        // An unknown shop, or one that is there already, needs no load, so the item is shown in
        // whatever is there now.
        if (!isThere || name == LoadedCutscene) return ShowWaitingItem();
        LoadedCutscene = name;
        resourceState = ResourceState::ResourceIsLoading;
        resourceLoadManager->LoadResource(
            info->cutSceneResourceName, [this](Object* shop) { OnLoaded(shop); }, EventContextType::Global);
    }
    void OnLoaded(Object* shop) {
        // Has to be reset before Load(next), which would otherwise just note the name again.
        resourceState = ResourceState::None;
        const std::string next = std::exchange(nextCutSceneNameToLoad, {});
        if (!next.empty() && next != LoadedCutscene) {  // he has gone on meanwhile
            resourceLoadManager->UnloadResource(shop);
            LoadedCutscene.clear();
            return Load(next);
        }
        UnloadShop();  // the one that was seen until now
        // Must no longer say loading when StopShow runs below, or that would just set its flag
        // again and leave the shop standing.
        resourceState = ResourceState::ResourceLoaded;
        loadedCutSceneObject = shop;
        cutSceneController = shop ? FindComponent<MarketCutSceneController>(*shop) : nullptr;
        if (!cutSceneController) LogError(LoadedCutscene + " is no shop that can be shown");
        if (!cutSceneController || isNeedStopPreview) return StopShow();
        LoadInterior();
        // The cut scene is chosen first, because MoveCamera reads the camera's place from it.
        cutSceneController->SetCutSceneState(!lastShopItemInfo);
        cutSceneController->SetMannequinControl(*mannequin);
        ShowWaitingItem();
        MoveCamera();
    }
    void LoadInterior() {
        const auto& info = databaseManager->GetInfo<MarketPreviewCutsceneInfo>(LoadedCutscene);
        if (IResourceLoadManager::ResourceIsNone(info.interiorResourceName)) return;
        const auto place = [this, name = LoadedCutscene](Object* interior) {
            // The interior may come long after its shop; if another shop was asked for in between,
            // it would stand in the wrong one.
            if (name != LoadedCutscene) return resourceLoadManager->UnloadResource(interior);
            loadedInterior = interior;
            const Object* const there = cutSceneController->InteriorPlace();
            if (interior && there) interior->Pose().SetPose(there->Pose().Position(), there->Pose().Rotation());
        };
        resourceLoadManager->LoadResource(info.interiorResourceName, place, EventContextType::Global);
    }

    void StopShow() override {
        nextCutSceneNameToLoad.clear();
        lastShopItemInfo = nullptr;
        // The load itself goes on, and OnLoaded calls this again when the shop arrives.
        isNeedStopPreview = resourceState == ResourceState::ResourceIsLoading;
        if (isNeedStopPreview) return;
        UnloadShop();
        LoadedCutscene.clear();
        uiCameraManager->SetCameraPositionAndRotation(cameraHome.position, cameraHome.rotation);
    }
    // The pooled model and the figure leave first, since they hang below the shop. The interior
    // isn't hung there and is unloaded by itself. LoadedCutscene is left alone, because it already
    // holds the new name when OnLoaded calls this.
    void UnloadShop() {
        RemoveShopModel();
        BringMannequinHome();
        resourceLoadManager->UnloadResource(loadedInterior.Get());
        resourceLoadManager->UnloadResource(loadedCutSceneObject.Get());
        loadedInterior = loadedCutSceneObject = {};
        cutSceneController = {};
        resourceState = ResourceState::None;
    }
    /// Before the shop goes: whatever hangs below it goes, too.
    void BringMannequinHome() {
        mannequin->Owner().SetParent(mannequinHome.parent.Get());
        mannequin->Pose().SetLocal(mannequinHome.position, mannequinHome.rotation, Vec3::One());
        // A shop without a place for the figure has switched it off.
        mannequin->Owner().SetActive(true);
    }

    // -- What he looks at

    void ResetMannequin() override { ItemPreview(nullptr); }
    // Null also takes back an item that still waits; it changes no shop, and the figure is
    // redressed at once. Any other item waits in lastShopItemInfo until its shop is there.
    void ItemPreview(const ShopItemInfo* item) override {
        lastShopItemInfo = item;
        item ? Load(CutsceneOf(*item)) : ShowItem(nullptr);
    }
    // Empties the field as it shows the item, so that a later wish for a shop alone doesn't bring
    // it back.
    void ShowWaitingItem() { ShowItem(std::exchange(lastShopItemInfo, nullptr)); }

    void ShowItem(const ShopItemInfo* item) {
        std::vector<const ClothesInfo*> clothes, accessories;
        const ShopItemInfo* weapon = nullptr;
        mannequin->RedressToDefault();
        for (const IInfo* const each : slotsManager->GetAllEquippedItems(item ? item->GetName() : std::string())) {
            // Overwritten at each step: a rifle and then a jacket leave null, so he holds nothing
            // and a model of the previewed item may stand beside him; the other way round he holds
            // the rifle.
            weapon = dynamic_cast<const WeaponInfo*>(each);  // the last thing counts: what he looks at
            const auto* const worn = dynamic_cast<const ClothesInfo*>(each);
            if (worn) (worn->clothesType == ClothesType::Accessory ? accessories : clothes).push_back(worn);
        }
        mannequin->SetClothes(clothes);
        mannequin->SetAccessories(accessories);
        mannequin->SetWeaponModel(weapon);
        const auto* const pose =
            item ? databaseManager->FindInfo<ShopPreviewAnimationInfo>(item->shopPreviewAnim) : nullptr;
        if (pose) mannequin->Animate(pose->animation, pose->animationType);
        if (cutSceneController) cutSceneController->SetCutSceneState(!item);
        ShowModel(weapon ? nullptr : item);
    }
    /// What he can't hold stands beside him.
    void ShowModel(const ShopItemInfo* item) {
        RemoveShopModel();
        Object* const place = cutSceneController ? cutSceneController->ShopModelPlace() : nullptr;
        if (!place || !item || !item->shopModel) return;
        shopModel = &poolManager->GetFromPool(item->shopModel);
        shopModel->SetParent(place);
        shopModel->Pose().SetLocal({}, {}, shopModel->Pose().LocalScale());
    }
    void RemoveShopModel() {
        if (shopModel) poolManager->ReturnToPool(shopModel.Get());
        shopModel = {};
    }

    void Turn(float x) {
        if (cutSceneController) cutSceneController->SetInput(x);
    }
    void OnAfterFrame() override {
        const Light::LightType now = lightManager->GetCurrentLightType();
        // The exchange runs without a shop too, so that a change of light from before the shop
        // came isn't taken for a new one.
        if (std::exchange(lightType, now) != now && cutSceneController) cutSceneController->ShowLight();
        // Done frame after frame, so that a camera place that moves takes the camera along.
        MoveCamera();
    }
    void MoveCamera() {
        if (!cutSceneController) return;
        const Transform& place = cutSceneController->CameraPlace();
        uiCameraManager->SetCameraPositionAndRotation(place.Position(), place.Rotation());
    }
};

}  // namespace Vontra::Zan::Global::Market
