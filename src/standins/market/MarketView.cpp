/*
 * Opens the same view whatever category or mascot is asked for. A quest takes another way: it goes
 * straight to the quest manager and the view isn't opened.
 */
#include "market/IMarketView.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/Quest.h"
#include "services/panelmanager/ReturnableView.h"

namespace Vontra::StandIns {

/// There is nothing in it yet.
class MarketView final : public ReturnableView, public virtual IMarketView {
    COMPONENT()

    InjectMission<IQuestManager> questManager;

    void OpenForCategory(MarketCategoryType) override { Open(); }
    void OpenForMascot(const std::string&) override { Open(); }
    void OpenForSecretMascot(const std::string&) override { Open(); }
    void OpenForPreviewMascotUpgrade(const std::string&, int) override { Open(); }
    void OpenForQuestDependencyItems(MarketCategoryType, int, TierLimitType) override { Open(); }
    /// He has nothing to choose, and begins.
    void OpenForQuest(Quest& quest) override {
        // The manager can be absent, hence the check. Then the call ends with neither a quest
        // started nor a view opened.
        if (questManager) questManager->StartQuestFromMarket(quest);
    }
};

}  // namespace Vontra::StandIns
