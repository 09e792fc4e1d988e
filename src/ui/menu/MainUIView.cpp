#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/panelmanager/ReturnableView.h"
#include "services/panelmanager/Screen.h"
#include "ui/menu/IMainUIController.h"
#include "ui/menu/IMainUIView.h"
#include "ui/menu/IMenuEntries.h"

namespace Vontra::Zan::Global::Menu {

class MainUIView final : public ReturnableView, public virtual IMainUIView {
    COMPONENT()

    Inject<IMainUIController> controller;
    Inject<ICanvasManager> canvasManager;
    InjectAll<IMenuEntries> menuEntries;

    IUIController* GetCurrentController() override { return &*controller; }
    /// It opens as soon as the menu starts.
    const TypeList* PostResolveDependency() const override { return Dependencies<IGameMechanicManager>(); }

    void Open() override {
        ReturnableView::Open();
        for (IMenuEntries& entries : menuEntries) entries.Refresh();
    }
    void OnFocus() override {
        ReturnableView::OnFocus();
        controller->OnModelShow();
    }

    void ActivateSaleImage(bool state) override {
        for (IMenuEntries& entries : menuEntries) entries.ActivateSaleImage(state);
    }
    void SetRewardsCount(int count) override { SetCount(MenuCounter::Rewards, count); }
    void SetDiscountedItems(int count) override { SetCount(MenuCounter::DiscountedItems, count); }
    void SetSkillPoints(int count) override { SetCount(MenuCounter::SkillPoints, count); }
    void SetDailyTaskCount(int count) override { SetCount(MenuCounter::DailyTasks, count); }
    void SetCount(MenuCounter counter, int count) {
        for (IMenuEntries& entries : menuEntries) entries.SetCount(counter, count);
    }

    void HANDLER(ContinueGameButtonClick)() { canvasManager->OpenSceneView(); }
};

}  // namespace Vontra::Zan::Global::Menu
