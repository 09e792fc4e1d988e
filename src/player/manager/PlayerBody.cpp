#include "player/manager/PlayerBody.h"

#include <algorithm>
#include <stdexcept>

#include "combat/weapon/WeaponInfo.h"
#include "combat/weapon/WeaponParts.h"
#include "engine/data/TypeName.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "player/humanoid/RagdollKick.h"

namespace Vontra::Zan::Mission::Player {

void PlayerBody::StartBody(Object& root, int newPlayerID) {
    playerID = newPlayerID;
    presenters = ComponentsBelow<IPlayerPresenter>(root, Inactive::Included);
    if (presenters.empty()) throw std::runtime_error("Not found any player presenters.");
    SpawnPlayerOnTransform(root);
    ChangePresenter(*presenters.front());
}

const Template& PlayerBody::ModelOf(PlayerModelType type) const {
    for (const PlayerModel& model : models) {
        if (model.modelType == type) return model.Prefab;
    }
    throw std::runtime_error("Can't found player model for type '" + ToText(type) + "'.");
}

void PlayerBody::TakeModel(const Template& prefab, const Transform& place) {
    Object& model = poolManager->GetFromPool(prefab, place.Position(), place.Rotation());
    currentModelHelper = FindComponent<PlayerModelHelper>(model);
}

void PlayerBody::SpawnPlayerOnTransform(const Object& targetTransform) {
    if (currentModelHelper) poolManager->ReturnToPool(currentModelHelper.Get());
    TakeModel(ModelOf(PlayerModelType::Simple), targetTransform.Pose());
    currentModelType = PlayerModelType::Simple;
}

IPlayerPresenter& PlayerBody::ChangePlayerPresenter(const std::type_info& type) {
    if (typeid(*currentPresenter) == type) return *currentPresenter;
    const auto presenter = std::find_if(presenters.begin(), presenters.end(),
                                        [&](const IPlayerPresenter* each) { return typeid(*each) == type; });
    if (presenter == presenters.end()) {
        throw std::runtime_error("Not found presenter with type " + TypeName(type) + ".");
    }
    ChangePresenter(**presenter);
    return *currentPresenter;
}

void PlayerBody::ChangePresenter(IPlayerPresenter& presenter) {
    if (currentPresenter) currentPresenter->DeInit();
    if (presenter.UsedModelType() != currentModelType) {
        currentModelType = presenter.UsedModelType();
        SwapModel(ModelOf(currentModelType));
    }
    presenter.Setup(playerID, currentModelHelper->Owner(), animatorAvatar);
    currentPresenter = &presenter;
    DressPlayerModel();
    SetCurrentWeaponModel();
    if (currentModelType == PlayerModelType::Ragdoll) {
        constexpr float LastHitLiveTime = 3;  // s
        KickRagdoll(*currentModelHelper, lastHit, LastHitLiveTime);
    }
    PlayerEventParametrs parametrs;
    parametrs.PresenterParametrs = {&presenter};
    RaiseEvent<PlayerPresenterChangeEvent>(parametrs);
}

void PlayerBody::SwapModel(const Template& prefab) {
    PlayerModelHelper& old = *currentModelHelper;
    TakeModel(prefab, old.Pose());
    Object& model = currentModelHelper->Owner();
    model.SetActive(false);
    CopyModelTransforms(old, *currentModelHelper);
    model.SetActive(true);
    for (Body* const body : old.Rigidbodies()) {
        body->SetVelocity({});
        body->SetAngularVelocity({});
    }
    poolManager->ReturnToPool(&old);
}

void PlayerBody::EquipWeapon(const IWeapon* weapon) {
    if (!weapon) throw std::logic_error("Not valid weapon");
    if (currentWeaponModel) poolManager->ReturnToPool(currentWeaponModel.Get());
    Object& model = poolManager->GetFromPool(weapon->Values().gameplayModelPrefab);
    currentWeaponModel = &model;
    if (ISkinHelper* const skinHelper = FindComponent<ISkinHelper>(model)) {
        skinManager->SetUpSkinOnModel(*skinHelper, SkinChoice::Current);
    }
    currentPresenter->SetWeaponModel(model);
    ShowRound();
    PlayerEventParametrs muzzle;
    muzzle.MuzzleParametrs = {currentPresenter->GetMuzzleTransform(), currentPresenter->GetSubShootVFXPoint()};
    RaiseEvent<PlayerChangeWeaponModelEvent>(muzzle);
}

void PlayerBody::SetCurrentWeaponModel() {
    if (const IWeapon* const weapon = inventoryManager->GetCurrentWeapon()) EquipWeapon(weapon);
}

void PlayerBody::OnWeaponChanged(const InventoryEventParametrs& parametrs) {
    EquipWeapon(parametrs.WeaponParametrs.NewCurrentWeapon);
}

void PlayerBody::ShowRound() const {
    if (!currentWeaponModel) return;
    const auto* const round = FindComponentBelow<WeaponRoundPseudoTag>(*currentWeaponModel, Inactive::Included);
    if (round) round->Owner().SetActive(inventoryManager->GetLoadedAmmo() > 0);
}

void PlayerBody::OnSkinChanged(const SkinEventParametrs& parametrs) {
    if (parametrs.ItemName == GetCurrentWeaponName()) SetCurrentWeaponModel();
}

std::string PlayerBody::GetCurrentWeaponName() const {
    const WeaponInfo* const weapon = inventoryManager->GetCurrentWeaponInfo();
    return weapon ? weapon->GetName() : std::string();
}

void PlayerBody::ApplyGodModeEffect() {
    levelUpVFXParams.Set(VisualEffectType::LevelUpPlayer, &currentPresenter->GetTransformForEffects());
    vfxManager->PlayEffect(levelUpVFXParams);
}

}  // namespace Vontra::Zan::Mission::Player
