#include <stdexcept>

#include "combat/weapon/IWeapon.h"
#include "engine/math/Curve.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "player/exp/IExpManager.h"
#include "player/input/InputType.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/storage/IStorageManager.h"
#include "services/tutorial/ITutorialManager.h"
#include "ui/hud/AdvertButtons.h"
#include "ui/hud/BloodEmitter.h"
#include "ui/hud/BrawlUIPanel.h"
#include "ui/hud/EnteringDistrictPanel.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/hud/ICommonGameView.h"
#include "ui/hud/IDefaultView.h"
#include "ui/hud/InGameMessages.h"
#include "ui/hud/NumberIndicator.h"
#include "ui/hud/OfferPanel.h"
#include "ui/hud/TargetMarks.h"
#include "ui/hud/UIAirEffect.h"
#include "ui/notifications/IGameNotificationsUIController.h"

namespace Vontra::Zan::Mission::Hud {

namespace {

struct MessagePreset {
    MessageType FIELD(PresetType);
    Color FIELD(PresetColor);
};

struct AbilityButton {
    InputType FIELD(Type, InputType::Ability1);
    Ref<Object> FIELD(Button);
    Ref<Image> FIELD(ButtonImage);
};

}  // namespace

/// Hands what others want to tell to the widgets around it, and takes it away in time.
class CommonGameUIController final : public BaseUIController,
                                     public virtual ICommonGameUIController,
                                     public virtual IPostResolved {
    COMPONENT()

    Inject<ICommonGameView> view;
    Inject<IDefaultView> defaultView;
    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerManager> playerManager;
    Inject<IItemDetailsView> itemDetailsView;
    Inject<IExpManager> expManager;
    Inject<Zan::Global::Storage::IStorageManager> storageManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<IGameNotificationsUIController> gameNotificationsUIController;
    Inject<ITutorialManager> tutorialManager;
    Inject<ILocalizationManager> localizationManager;

    Ref<InGameMessages> PART(messages);
    Ref<NumberIndicator> PART(numberIndicator);
    Ref<TargetMarks> PART(targetMarks);
    Ref<BloodEmitter> PART(blood);
    Ref<UIAirEffect> PART(airEffect);
    Ref<EnteringDistrictPanel> PART(enteringDistrict);
    Ref<OfferPanel> PART(offer);
    Ref<BrawlUIPanel> PART(brawl);
    Ref<Object> PART(bossHealth);
    Ref<Bar> PART(bossBar);
    Ref<Text> PART(questZoneWarning);
    Ref<AdvertButtons> PART(adverts);
    Ref<Object> PART(levelUp);
    bool FIELD(notShowDistrictPanel);
    std::vector<MessagePreset> FIELD(messagePresets);
    std::vector<AbilityButton> FIELD(abilityButtons);
    // By the player's speed, in m/s.
    Curve FIELD(alphaBySpeed, Curve::Linear({{10, 0}, {20, 1}}));
    Curve FIELD(animationDelayBySpeed, Curve::Linear({{10, 0.4f}, {20, 0.05f}}), "s");

    static constexpr float StopAirEffectTimeDelta = 0.2f;  // s
    static constexpr float Never = -1;

    std::function<void()> acceptOfferAction, refuseOfferAction;
    float offerTimer = 0;                   // s, 0: it stays
    double phoneTime = Never;               // s, when an offer has taken the phone's place
    double closeDistrictPanelTime = Never;  // s
    double lastAirEffectUpdateTime = Never;

    const TypeList* PostResolveDependency() const override { return Dependencies<ICommonGameView>(); }
    void PostResolved() override {
        ClearMark();
        for (const AbilityButton& each : abilityButtons) each.Button->SetActive(false);
        expManager->AddListener<PlayerLevelUpEvent>(On<&CommonGameUIController::OnLevelUp>(this));
        achievementManager->AddListener<AchievementUpgradeEvent>(On<&CommonGameUIController::OnAchievement>(this));
    }
    void OnOpen() override {
        BaseUIController::OnOpen();
        levelUp->SetActive(storageManager->SkillPoints() > 0);
    }
    void OnLevelUp() { levelUp->SetActive(true); }
    void OnAchievement(const AchievementEventParametrs& parameters) {
        if (tutorialManager->IsTutorialActive()) return;
        CreateInGameMessage(" +1 " + localizationManager->Translate("LVL"), MessageType::Ammo, parameters.Icon);
    }

    void OpenView() override { view->Open(); }
    void CloseView() override { view->Close(); }

    // News

    Color ColorOf(MessageType type) const {
        for (const MessagePreset& each : messagePresets) {
            if (each.PresetType == type) return each.PresetColor;
        }
        return Color(1, 1, 1);
    }
    void CreateInGameMessage(const std::string& msg, MessageType messageType, const std::string& icon) override {
        messages->Add(msg, ColorOf(messageType), icon);
    }
    void ShowNumericalValues(float newValue, float amount, MessageType messageType, const std::string& icon,
                             float maxValue) override {
        numberIndicator->AddNumberForDisplayContainer(newValue, amount, ColorOf(messageType), icon, maxValue);
    }
    void EmitUIBlood() override { blood->Emit(); }
    void RefreshAirEffect(float playerVelocity) override {
        lastAirEffectUpdateTime = GetTime().Now();
        airEffect->SetAlpha(alphaBySpeed.Evaluate(playerVelocity));
        airEffect->SetNextFrameDelay(animationDelayBySpeed.Evaluate(playerVelocity));
    }
    void OpenEnteringDistrictPanel(const EnteringDistrictInfo& info, float duration) override {
        if (notShowDistrictPanel || !gameMechanicManager->GetMechanicState(GameMechanicType::Notifications)) return;
        gameNotificationsUIController->SetNotificationsEnable(false);
        enteringDistrict->OpenPanel(info);
        closeDistrictPanelTime = GetTime().Now() + duration;
    }

    // Marks

    void SetMarkPosition(Vec3 screenPoint, int distance) override { targetMarks->SetDefault(screenPoint, distance); }
    void ClearMark() override { targetMarks->ClearDefault(); }
    void AddTargetMark(TargetMarkContainer& container) override { targetMarks->Add(container); }
    void RemoveTargetMark(TargetMarkContainer& container) override { targetMarks->Remove(container); }
    TargetMarkObject* GetTargetMarkObject(const TargetMarkContainer& container) const override {
        return targetMarks->GetObject(container);
    }

    // What goes on

    void SetBossHealthSlider(bool state, float value, float maxValue) override {
        bossHealth->SetActive(state);
        if (maxValue > 0) bossBar->SetShare(value / maxValue);
    }
    void SetQuestZoneTimer(float time) override {
        questZoneWarning->Owner().SetActive(time != NoQuestZoneTimer);
        questZoneWarning->SetText(std::to_string(static_cast<int>(Max(time, 0))));
    }
    void EnableBrawlPanel(bool value) override { brawl->Owner().SetActive(value); }
    void ChangeBrawlScore(const BrawlScore::BrawlInfoForView& info) override { brawl->Show(info); }
    void ShowBrawlMessage(const std::string& message) override { brawl->ShowMessage(message); }

    // Offers

    bool DoOfferToPlayer(const OfferToPlayer& newOffer) override {
        if (view->IsPhonePanelOpened()) phoneTime = GetTime().Now();
        view->ClosePhonePanel();
        const bool isFirst = !offer->Owner().IsActive();
        offer->Open(newOffer);
        acceptOfferAction = newOffer.Action;
        refuseOfferAction = newOffer.Refused;
        offerTimer = newOffer.OfferTime;
        return isFirst;
    }
    /// Both are answered by the same keys: whoever presses one right now has meant the phone.
    bool IsForPhone() const {
        constexpr double Surprise = 0.4;  // s
        return GetTime().Now() < phoneTime + Surprise;
    }
    void AcceptOffer() override {
        if (IsForPhone()) return;
        const auto action = std::exchange(acceptOfferAction, {});
        CloseOffer();
        if (action) action();
    }
    void RefuseOffer() override {
        if (IsForPhone()) return;
        const auto action = std::exchange(refuseOfferAction, {});
        CloseOffer();
        if (action) action();
    }
    void CloseOffer() override {
        acceptOfferAction = refuseOfferAction = {};
        offer->Owner().SetActive(false);
    }

    // At hand

    const AbilityButton& ButtonOf(InputType inputType) const {
        for (const AbilityButton& each : abilityButtons) {
            if (each.Type == inputType) return each;
        }
        throw std::out_of_range("Not find ability button for input '" + ToText(inputType) + "'.");
    }
    void ToggleAbilityButtons(InputType inputType, bool state) override {
        ButtonOf(inputType).Button->SetActive(state);
    }
    void ChangeAbilityButtonSprite(InputType inputType, const std::string& drawing) override {
        ButtonOf(inputType).ButtonImage->SetDrawing(drawing);
    }
    bool CanOpenWeaponSelectors() const override {
        return !inventoryManager->WeaponIsReloading() && !playerManager->IsAttacking();
    }
    void ScrollableSelectorSwitch(bool toNext) override { inventoryManager->SwitchWeapon(toNext); }
    void SetShootButtonState(bool state) override { defaultView->SetShootButtonState(state); }
    void OpenShopOnEquippedWeapon() override {
        const IWeapon* const weapon = inventoryManager->GetCurrentWeapon();
        if (!weapon || inventoryManager->IsQuestWeaponEquiped() || weapon->Values().weaponType == WeaponType::Melee)
            return;
        itemDetailsView->Open(weapon->GetName());
    }
    void OpenBribeDialog() override { adverts->OpenBribeDialog(); }

    void OnFrame() override {
        if (offerTimer > 0 && (offerTimer -= GetTime().Delta()) <= 0) CloseOffer();
        if (closeDistrictPanelTime != Never && GetTime().Now() >= closeDistrictPanelTime) {
            enteringDistrict->Owner().SetActive(false);
            closeDistrictPanelTime = Never;
            gameNotificationsUIController->SetNotificationsEnable(true);
        }
        if (lastAirEffectUpdateTime != Never && GetTime().Now() - lastAirEffectUpdateTime > StopAirEffectTimeDelta) {
            airEffect->SetAlpha(0);
            lastAirEffectUpdateTime = Never;
        }
    }
};

}  // namespace Vontra::Zan::Mission::Hud
