#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "quests/stars/IGameStarsUIController.h"
#include "quests/stars/IGameStarsView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::Zan::Mission::RewardUI {

class GameStarsView final : public BaseView, public virtual IGameStarsView {
    COMPONENT()

    std::vector<Ref<Object>> FIELD(starsObjects);
    Ref<Text> PART(scoreText);
    Ref<Button> PART(nextButton);
    Ref<Button> PART(panel);

    Inject<IGameStarsUIController> controller;

    ViewType GetViewType() const override { return ViewType::PopUp; }
    IUIController* GetCurrentController() override { return &*controller; }

    int StarCount() const override { return static_cast<int>(starsObjects.size()); }
    void ShowResult(int score) override { scoreText->SetText(std::to_string(score)); }
    void SetActiveResultStar(int starNumber, bool value) override {
        if (starNumber >= 0 && starNumber < StarCount()) starsObjects[starNumber]->SetActive(value);
    }
    void ToggleNextButton(bool status) override {
        if (nextButton->Owner().IsActive() == status) return;
        nextButton->Owner().SetActive(status);
        status ? nextButton->TakeFocus() : panel->TakeFocus();
    }

    void HANDLER(PanelClick)() { controller->PanelClicked(); }
};

}  // namespace Vontra::Zan::Mission::RewardUI
