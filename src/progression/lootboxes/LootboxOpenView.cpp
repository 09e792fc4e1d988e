#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/cutscene/CutscenePlayer.h"
#include "engine/objects/Guard.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "monetization/ads/IAdsManager.h"
#include "progression/lootboxes/ILootboxManager.h"
#include "progression/lootboxes/ILootboxOfferView.h"
#include "progression/lootboxes/ILootboxOpenView.h"
#include "progression/lootboxes/LootboxInfo.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Lootboxes {

/// A box waits to be opened. It stands in a scene of its own, high above everything, whose light takes the place of the
/// menu's for as long as it is there. All other screens are hidden meanwhile, so this one belongs to none of the panel
/// manager's layers.
class LootboxOpenView final : public Component,
                              public virtual ILootboxOpenView,
                              public virtual IPostResolved,
                              public IUIHider {
    COMPONENT()

    Vec3 FIELD(cutscenePlacePos, {0, 2000, 0}, "m");
    std::string FIELD(lootboxName, "ExampleLootbox", "Lootbox");
    std::vector<Ref<Object>> FIELD(shades);  ///< of the menu, which would lie over the scene

    Inject<ILootboxManager> lootboxManager;
    Inject<ILootboxOfferView> lootboxOfferView;
    Inject<IDatabaseManager> databaseManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IPoolManager> poolManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IAdsManager> adsManager;

    Ref<Text> PART(lootboxAmountText);
    Ref<Button> PART(openButton);
    Ref<Button> PART(buyButton);

    Ref<Object> currentCutscene;
    bool isOpened = false;

    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }  // views have each other
    void PostResolved() override {
        lootboxManager->AddListener<LootboxPackBoughtEvent>(On<&LootboxOpenView::Open>(this));
        storageManager->AddListener<Storage::StorageChangeCountEvent>(On<&LootboxOpenView::ShowCount>(this));
    }

    void Open() override {
        if (std::exchange(isOpened, true)) return;
        canvasManager->ToggleAllUIs(*this, false);
        adsManager->ToggleBanner(false);
        ToggleShades(false);

        const Template& scene = databaseManager->GetInfo<LootboxInfo>(lootboxName).lootboxIdleCutscene;
        currentCutscene = &poolManager->GetFromPool(scene, cutscenePlacePos);
        FindComponentBelow<CutscenePlayer>(*currentCutscene)->Play();
        Owner().SetActive(true);
        ShowCount();
    }
    void Close() override {
        if (!std::exchange(isOpened, false)) return;
        Owner().SetActive(false);
        poolManager->ReturnToPool(currentCutscene.Get());
        ToggleShades(true);
        canvasManager->ToggleAllUIs(*this, true);
        closed.Raise([this](auto listener) { Guard(*this, "closed", listener); });
    }
    void ToggleShades(bool status) {
        for (const Ref<Object>& shade : shades) shade->SetActive(status);
    }
    void ShowCount() {
        if (!isOpened) return;
        const int count = storageManager->GetItemCount(lootboxName);
        lootboxAmountText->SetText(std::to_string(count));
        openButton->Owner().SetActive(count > 0);
        buyButton->Owner().SetActive(count == 0);
        (count > 0 ? openButton : buyButton)->TakeFocus();
    }

    void HANDLER(CloseClicked)() { Close(); }
    void HANDLER(OpenButtonClicked)() {
        Close();
        lootboxManager->OpenLootbox(lootboxName, [this] { Open(); });
    }
    void HANDLER(BuyButtonClicked)() {
        Close();
        lootboxOfferView->Open();
    }

    bool IsActive() const override { return isOpened; }
    ViewType GetViewType() const override { return ViewType::Content; }
    Object& GetGameObject() override { return Owner(); }
    IUIController* GetCurrentController() override { return nullptr; }
    bool IsOverlapFocus() const override { return true; }
    void OnFocus() override {}
    void OnFocusLost() override {}
    void ResetInputCallers() override {}
    bool CanBeClosedWithBackButton() const override { return false; }
    void ClosedByBackButton() override {}
};

}  // namespace Vontra::Zan::Global::Lootboxes
