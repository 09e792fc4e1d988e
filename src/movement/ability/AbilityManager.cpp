#include <algorithm>
#include <stdexcept>

#include "core/Manager.h"
#include "core/container/BindoraContext.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "movement/ability/AbilityInfo.h"
#include "movement/ability/IAbility.h"
#include "movement/ability/IAbilityManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/input/IInputManager.h"
#include "player/slots/ISlotsManager.h"
#include "ui/hud/ICommonGameUIController.h"

namespace Vontra::Zan::Mission::Ability {

/// Runs what the player has equipped, and shows a button for what he can use now.
class AbilityManager final : public Component, public virtual IAbilityManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr float ButtonUpdatePeriod = 0.2f;  // s

    Inject<BindoraContext> context;
    Inject<ISlotsManager> slotsManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IInputManager> inputManager;
    Inject<ICommonGameUIController> commonGameUIController;

    struct AbilityContainer {
        const AbilityInfo* info;
        std::unique_ptr<IAbility> controller;
        int slotIndex;
        bool isActive = false;
    };
    std::vector<AbilityContainer> abilityContainers;
    std::vector<std::unique_ptr<IAbility>> putAway;  // one of them may still be at work: it lasts until the next frame
    SlowUpdateProc buttonUpdateProc{[this] { RefreshButtons(); }, ButtonUpdatePeriod};

    void PostResolved() override {
        RefreshEquipped();
        slotsManager->AddListener<SlotsEquipmentEvent>(On<&AbilityManager::RefreshEquipped>(this));
        currentActorProcessor->AddListener<PlayerActorChangeEvent>(On<&AbilityManager::OnActorChanged>(this));
        inputManager->SubscribeToInputEvent(GetAbilityInputs()[0], On<&AbilityManager::OnButton<0>>(this));
        inputManager->SubscribeToInputEvent(GetAbilityInputs()[1], On<&AbilityManager::OnButton<1>>(this));
        inputManager->SubscribeToInputEvent(GetAbilityInputs()[2], On<&AbilityManager::OnButton<2>>(this));
    }

    void RefreshEquipped() {
        const std::vector<ISlotsManager::SlotAbility> equipped = slotsManager->GetAllEqippedAbilities();
        for (const auto& [ability, slot] : equipped) Equip(*ability, slot);
        for (size_t i = abilityContainers.size(); i-- > 0;) {
            const auto isIt = [&](const auto& each) { return each.ability == abilityContainers[i].info; };
            if (std::ranges::none_of(equipped, isIt)) PutAway(i);
        }
        for (const InputType button : GetAbilityInputs()) commonGameUIController->ToggleAbilityButtons(button, false);
        OnActorChanged();
    }
    void Equip(const AbilityInfo& ability, int slot) {
        const auto known = std::ranges::find(abilityContainers, &ability, &AbilityContainer::info);
        if (known == abilityContainers.end()) {
            abilityContainers.push_back({&ability, Make(ability), slot});
        } else if (std::exchange(known->slotIndex, slot) == slot) {
            return;
        }
        if (ability.isActiveAbility) {
            commonGameUIController->ChangeAbilityButtonSprite(GetAbilityInputs().at(slot), ability.abilityButtonSprite);
        }
    }
    std::unique_ptr<IAbility> Make(const AbilityInfo& ability) const {
        const Class* const type = Class::Find(ability.controllerType);
        std::unique_ptr<Described> made(type && !type->IsAbstract() ? type->Create() : nullptr);
        auto* const controller = dynamic_cast<IAbility*>(made.get());
        if (!controller) throw std::logic_error(ability.GetName() + ": " + ability.controllerType + " is no ability");
        context->InjectFields(*made);
        made.release();
        std::unique_ptr<IAbility> owned(controller);
        owned->Init(ability.abilityParametrs.get());
        return owned;
    }
    void PutAway(size_t index) {
        putAway.push_back(std::move(abilityContainers[index].controller));
        abilityContainers.erase(abilityContainers.begin() + static_cast<std::ptrdiff_t>(index));
        putAway.back()->Deactivate(true);
    }

    void OnActorChanged() {
        const IPlayerActor* const actor = currentActorProcessor->GetCurrentActor();
        if (!actor) return;
        const std::string_view mode = dynamic_cast<const Described&>(*actor).GetClass().Name();
        for (AbilityContainer& each : abilityContainers) {
            const bool matches = std::ranges::find(each.info->affectedActors, mode) != each.info->affectedActors.end();
            if (std::exchange(each.isActive, matches) == matches) continue;
            if (matches) {
                each.controller->Activate();
            } else {
                each.controller->Deactivate(false);
                ShowButton(each, false);
            }
        }
    }

    void OnFrame() override {
        putAway.clear();
        buttonUpdateProc.ProceedOnFixedUpdate(GetTime().Delta());
        for (size_t i = 0; i < abilityContainers.size(); ++i) {
            const AbilityContainer& each = abilityContainers[i];
            each.isActive ? each.controller->ProcessUpdate() : each.controller->InactiveUpdate();
        }
    }
    void OnStep() override {
        for (size_t i = 0; i < abilityContainers.size(); ++i) {
            const AbilityContainer& each = abilityContainers[i];
            each.isActive ? each.controller->ProcessFixedUpdate() : each.controller->InactiveFixedUpdate();
        }
    }
    void RefreshButtons() {
        for (const AbilityContainer& each : abilityContainers) {
            ShowButton(each, each.isActive && each.controller->IsCanUseAbility());
        }
    }
    void ShowButton(const AbilityContainer& ability, bool isShown) const {
        if (!ability.info->isActiveAbility) return;
        commonGameUIController->ToggleAbilityButtons(GetAbilityInputs().at(ability.slotIndex), isShown);
    }

    template <int slot>
    void OnButton(float value) {
        const auto found = std::ranges::find(abilityContainers, slot, &AbilityContainer::slotIndex);
        if (found != abilityContainers.end()) found->controller->SetInput(found->isActive ? value : 0);
    }
};

}  // namespace Vontra::Zan::Mission::Ability
