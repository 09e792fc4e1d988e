#include <algorithm>
#include <cmath>

#include "core/Manager.h"
#include "quests/stars/IGameStarsUIController.h"
#include "quests/stars/IGameStarsView.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/timescale/ITimeScaleManager.h"
#include "ui/hud/ICommonGameView.h"

namespace Vontra::Zan::Mission::RewardUI {

class GameStarsUIController final : public BaseUIController,
                                    public virtual IGameStarsUIController,
                                    public ITimeScaleChanger {
    COMPONENT()

    float FIELD(activateDelayTime, 0.2f, "s", {0, 10});  // before each star
    float FIELD(scoreShowTime, 1, "s", {0, 60});

    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ICommonGameView> commonGameView;
    Inject<IGameStarsView> gameStarsView;

    bool starsShowing = false, scoreShowing = false;
    double nextActivateTime = 0, scoreStartTime = 0;  // unscaled
    int litStars = 0, activateStars = 0, score = 0;

    void OnOpen() override {
        BaseUIController::OnOpen();
        timeScaleManager->Pause(*this);
        commonGameView->Close();
        scoreShowing = true;
        scoreStartTime = GetTime().UnscaledNow();
        ShowStars(0);
        OnFrame();
    }
    void OnClose() override {
        BaseUIController::OnClose();
        commonGameView->Open();
        timeScaleManager->Resume(*this);
        RaiseEvent<CloseGameStarsViewEvent>({});
    }

    void SetScore(int value) override { score = value; }
    void SetActivateStars(int stars) override {
        activateStars = std::clamp(stars, 0, gameStarsView->StarCount());
        starsShowing = true;
        nextActivateTime = GetTime().UnscaledNow() + activateDelayTime;
    }

    void OnFrame() override {
        if (!IsOpened()) return;
        if (starsShowing) LightNext();
        if (scoreShowing) CountUp();
        gameStarsView->ToggleNextButton(!starsShowing && !scoreShowing);
    }
    void LightNext() {
        if (litStars < activateStars) {
            if (GetTime().UnscaledNow() <= nextActivateTime) return;
            ShowStars(litStars + 1);
            nextActivateTime = GetTime().UnscaledNow() + activateDelayTime;
        }
        starsShowing = litStars < activateStars;
    }
    void CountUp() {
        const double share = scoreShowTime > 0 ? (GetTime().UnscaledNow() - scoreStartTime) / scoreShowTime : 1;
        scoreShowing = share < 1;
        gameStarsView->ShowResult(scoreShowing ? static_cast<int>(std::floor(share * score)) : score);
    }
    void ShowStars(int count) {
        litStars = count;
        for (int i = 0; i < gameStarsView->StarCount(); ++i) gameStarsView->SetActiveResultStar(i, i < count);
    }

    void PanelClicked() override {
        if (!starsShowing && !scoreShowing) return gameStarsView->Close();
        ShowStars(activateStars);
        gameStarsView->ShowResult(score);
        starsShowing = scoreShowing = false;
    }
};

}  // namespace Vontra::Zan::Mission::RewardUI
