#include <algorithm>

#include "core/Manager.h"
#include "services/content/IDatabaseManager.h"
#include "services/tutorial/ITutorialManager.h"
#include "ui/popupqueue/PopupQueueManagerConfigInfo.h"

namespace Vontra::Zan::Global::PopupQueue {

class PopupQueueManager final : public Component, public virtual IPopupQueueManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IDatabaseManager> databaseManager;
    Inject<ITutorialManager> tutorialManager;

    struct OpenRequest {
        RequestPopupType Type;
        std::function<void()> OpenMethod;
        std::function<bool()> ActualCheckMethod;
    };

    const PopupQueueManagerConfigInfo* config = nullptr;
    std::vector<OpenRequest> requests;  // the next one first

    void PostResolved() override { config = &databaseManager->GetInfo<PopupQueueManagerConfigInfo>("PopupQueue"); }

    auto GetRequestIndex(const OpenRequest& request) const {
        return std::ranges::find(config->popupOrder, request.Type) - config->popupOrder.begin();
    }
    void WantToOpen(RequestPopupType type, std::function<void()> openMethod,
                    std::function<bool()> actualCheckMethod) override {
        requests.push_back({type, std::move(openMethod), std::move(actualCheckMethod)});
        std::ranges::stable_sort(requests, {}, [this](const OpenRequest& each) { return GetRequestIndex(each); });
    }
    void OpenNextPopup() override {
        while (!requests.empty() && !tutorialManager->IsTutorialActive()) {
            const OpenRequest next = std::move(requests.front());
            requests.erase(requests.begin());
            if (!next.ActualCheckMethod || next.ActualCheckMethod()) return next.OpenMethod();
        }
    }
    void RemoveRequest(RequestPopupType type) override {
        std::erase_if(requests, [&](const OpenRequest& each) { return each.Type == type; });
    }
    bool IsPopupInQueue(RequestPopupType type) const override {
        return std::ranges::find(requests, type, &OpenRequest::Type) != requests.end();
    }
};

}  // namespace Vontra::Zan::Global::PopupQueue
