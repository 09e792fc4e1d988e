#include <algorithm>
#include <stdexcept>

#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "progression/lootboxes/ILootboxManager.h"
#include "progression/lootboxes/ILootboxOfferView.h"
#include "progression/lootboxes/LootboxPackItem.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/Screen.h"

namespace Vontra::Zan::Global::Lootboxes {

/// The two cheapest packs of boxes.
class LootboxOfferView final : public BaseView, public virtual ILootboxOfferView {
    COMPONENT()

    static constexpr size_t ShowVariantCount = 2;

    Inject<IIAPManager> iapManager;
    Inject<ILootboxManager> lootboxManager;
    Inject<ILocalizationManager> localizationManager;

    Ref<Rows> PART(contentPlace);

    ViewType GetViewType() const override { return ViewType::PopUp; }
    void OpenExample() override {
        if (Packs().size() >= ShowVariantCount) Open();
    }
    void Open() override {
        auto packs = Packs();
        if (packs.size() < ShowVariantCount) {
            throw std::runtime_error("Not enough lootboxes in InAppDatabase to show");
        }
        BaseView::Open();
        std::ranges::stable_sort(packs, {}, &ManagedIAPInfo::GemPrice);
        packs.resize(ShowVariantCount);
        contentPlace->Show<LootboxPackItem>(
            packs, [this](LootboxPackItem& item, const ManagedIAPInfo* pack, int place) {
                const std::vector<Reward>& rewards = pack->GetRewardList().RewardList;
                item.Repaint(pack->ContentSprite(), rewards.empty() ? 0 : rewards[0].Count,
                             localizationManager->Translate(pack->NameKey()), pack->GemPrice(),
                             [this, id = pack->Id()] { Buy(id); });
                if (place == 0) item.TakeFocus();
            });
    }
    std::vector<const ManagedIAPInfo*> Packs() const { return iapManager->GetInAppsOfType(IAPViewTab::Lootboxes); }
    void Buy(const std::string& id) {
        Close();
        lootboxManager->BuyLootboxPack(id);
    }
    void HANDLER(CloseClicked)() { Close(); }
};

}  // namespace Vontra::Zan::Global::Lootboxes
