#include <algorithm>

#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "quests/rewardui/IRewardCutsceneView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/light/ILightManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/sound/ISoundManager.h"
#include "ui/rewards/IRewardCaptions.h"
#include "ui/rewards/IRewardCutsceneUIController.h"
#include "ui/rewards/RewardCutscene.h"

namespace Vontra::Zan::Global::Rewards {

/// All other screens are hidden while it shows something.
class RewardCutsceneUIController final : public BaseUIController,
                                         public virtual IRewardCutsceneUIController,
                                         public IUIHider {
    COMPONENT()

    Vec3 FIELD(cutscenePlacePos, {0, 2000, 0}, "m");  ///< far from everything else
    std::vector<RewardType> FIELD(rewardsOrder, {RewardType::LootboxOpen, RewardType::AreaReputation, RewardType::Gems,
                                                 RewardType::Money, RewardType::Weapon, RewardType::Lootbox});
    std::vector<Ref<Object>> FIELD(shades);  ///< of the menu, which would lie over the scene

    Inject<IRewardCutsceneView> view;
    Inject<IRewardCaptions> captions;
    Inject<IPoolManager> poolManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ISoundManager> soundManager;
    Inject<ILightManager> lightManager;

    std::vector<ItemViewInfo> currentItems;
    int currentItemIndex = -1;
    Ref<RewardCutscene> cutsceneInstance;
    std::vector<Action<void()>> closeCallbacks;
    RewardCutsceneState lastState{};
    bool wasPressed = false;
    LightType lastLightType{};

    void OnOpen() override {
        if (IsOpened()) return;
        BaseUIController::OnOpen();
        lastLightType = lightManager->GetCurrentLightType();
        lightManager->SwitchLight(LightType::None);
        canvasManager->ToggleAllUIs(*this, false);
        for (const Ref<Object>& shade : shades) shade->SetActive(false);
    }
    void OnClose() override {
        if (!IsOpened()) return;
        BaseUIController::OnClose();
        EndCutscene();
        currentItemIndex = -1;
        currentItems.clear();
        for (const Ref<Object>& shade : shades) shade->SetActive(true);
        canvasManager->ToggleAllUIs(*this, true);
        soundManager->ResetToDefaultAudioListener();
        lightManager->SwitchLight(lastLightType);
    }

    void ProcessItemsRewards(const std::vector<ItemViewInfo>& items, Action<void()> onClose) override {
        currentItems.insert(currentItems.end(), items.begin(), items.end());
        std::stable_sort(currentItems.begin() + (currentItemIndex + 1), currentItems.end(),
                         [this](const auto& one, const auto& other) { return RankOf(one) < RankOf(other); });
        closeCallbacks.push_back(std::move(onClose));
    }
    auto RankOf(const ItemViewInfo& item) const {
        return std::ranges::find(rewardsOrder, item.ItemRewardType) - rewardsOrder.begin();
    }

    void GoOn() override { wasPressed = true; }
    void OnFrame() override {
        if (!IsOpened()) return;
        const bool isPressed = std::exchange(wasPressed, false);
        if (!cutsceneInstance) return ProcessNextItem();
        const RewardCutsceneState state = cutsceneInstance->GetCurrentState();
        if (std::exchange(lastState, state) != state && state == RewardCutsceneState::Idle) EndAppearance();
        if (state == RewardCutsceneState::StopRequest) return ProcessNextItem();
        if (!isPressed) return;
        state == RewardCutsceneState::Appear ? cutsceneInstance->SkipAppearAnim() : ProcessNextItem();
    }

    void ProcessNextItem() {
        EndCutscene();
        const int count = static_cast<int>(currentItems.size());
        do {
            if (++currentItemIndex >= count) return Finish();
        } while (!HasCutscene(currentItems[currentItemIndex]));
        Show(currentItems[currentItemIndex]);
    }
    static bool HasCutscene(const ItemViewInfo& item) { return item.NeedRewardCutscene && item.RewardCutscene; }
    void Show(const ItemViewInfo& item) {
        cutsceneInstance = poolManager->GetFromPool<RewardCutscene>(item.RewardCutscene, cutscenePlacePos);
        if (!cutsceneInstance) throw std::runtime_error(item.RewardCutscene.Name() + " has no RewardCutscene");
        cutsceneInstance->Play(item.ItemRewardType);
        lastState = RewardCutsceneState::Appear;
        captions->Repaint(item, cutsceneInstance->GetViewType(), cutsceneInstance->GetAppearanceDuration());
        captions->ToggleButtons(false, false);
        if (AudioListener* const listener = cutsceneInstance->GetAudioListener()) {
            soundManager->SetCustomAudioListener(listener);
        }
    }
    void EndAppearance() {
        captions->EndAppearance();
        const bool isOne = currentItems.size() == 1;
        captions->ToggleButtons(!isOne, isOne);
    }
    void EndCutscene() {
        if (!cutsceneInstance) return;
        cutsceneInstance->Stop();
        poolManager->ReturnToPool(cutsceneInstance.Get());
        cutsceneInstance = {};
    }
    /// The callbacks may begin with the next scenes.
    void Finish() {
        const auto callbacks = std::exchange(closeCallbacks, {});
        view->Close();
        for (const Action<void()>& callback : callbacks) callback();
    }
};

}  // namespace Vontra::Zan::Global::Rewards
