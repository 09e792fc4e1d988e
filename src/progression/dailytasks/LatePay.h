#pragma once

#include "core/collections/OrderedMapIo.h"
#include "core/container/Inject.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/tutorial/ITutorialManager.h"

namespace Vontra::Zan::Mission::RewardUI {
class IMenuRewardView;
}

namespace Vontra::Zan::Global::DailyTasks {

/// What he had earned and not collected when the day ended. It is his at once; he sees it as soon as he is in the menu
/// and nothing else wants his attention.
class LatePay {
public:
    LatePay();

    void Restore();
    void Pay(const std::vector<Reward>& rewards);
    void ShowWhenFree();  ///< each frame

private:
    static constexpr const char* UnseenPay = "DailyTasksUnseenPay";

    Inject<IPreferenceManager> preferenceManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IPanelManager> panelManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<Mission::RewardUI::IMenuRewardView> menuRewardView;

    OrderedMap<std::string, int> unseen;  // how much of what
};

}  // namespace Vontra::Zan::Global::DailyTasks
