#pragma once

#include <vector>

#include "combat/universaldialing/LastHit.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/animation/Avatar.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerBody.h"
#include "player/manager/PlayerEvents.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/presenters/PlayerModelHelper.h"
#include "player/skins/ISkinManager.h"
#include "player/slots/ISlotsManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::Player {

/// The model with which some presenters work. Its root has a PlayerModelHelper.
struct PlayerModel {
    PlayerModelType FIELD_AS(modelType, "Type");
    Template FIELD(Prefab);
};

/// The player's model, which presenter carries it, and what he wears and holds.
class PlayerBody : public virtual IPlayerBody, public virtual IEventController<PlayerEvent, PlayerEventParametrs> {
    std::vector<PlayerModel> FIELD(models);
    Asset<Avatar> FIELD(animatorAvatar);
    LayerMask FIELD(groundedLayerMask);

public:
    void SpawnPlayerOnTransform(const Object& targetTransform) override;
    IPlayerPresenter& GetCurrentPlayerPresenter() const override { return *currentPresenter; }
    using IPlayerBody::ChangePlayerPresenter;
    void DressPlayerModel() override { currentPresenter->SetClothes(slotsManager->GetAllEquippedClothes()); }
    void SetCurrentWeaponModel() override;
    std::string GetCurrentWeaponName() const override;
    void ApplyGodModeEffect() override;
    LayerMask GetGroundedLayerMask() const override { return groundedLayerMask; }

protected:
    /// With the first presenter below the object.
    void StartBody(Object& root, int newPlayerID);
    void OnWeaponChanged(const InventoryEventParametrs& parametrs);
    void ShowRound() const;
    void OnSkinChanged(const SkinEventParametrs& parametrs);

    const LastHit& GetLastHit() const { return lastHit; }
    void RecordLastHit(const LastHit& hit) { lastHit = hit; }

    Inject<ISkinManager> skinManager;

private:
    IPlayerPresenter& ChangePlayerPresenter(const std::type_info& type) override;
    void ChangePresenter(IPlayerPresenter& presenter);
    const Template& ModelOf(PlayerModelType type) const;
    void TakeModel(const Template& prefab, const Transform& place);
    void SwapModel(const Template& prefab);
    void EquipWeapon(const IWeapon* weapon);

    Inject<IPoolManager> poolManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IVFXManager> vfxManager;

    int playerID = -1;
    std::vector<IPlayerPresenter*> presenters;
    IPlayerPresenter* currentPresenter = nullptr;
    PlayerModelType currentModelType = PlayerModelType::None;
    Ref<PlayerModelHelper> currentModelHelper;
    Ref<Object> currentWeaponModel;
    LastHit lastHit;
    ParentedVFXParameters levelUpVFXParams;
};

}  // namespace Vontra::Zan::Mission::Player
