#pragma once

#include "core/Manager.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "progression/dailytasks/IDailyTasksManager.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Global::DailyTasks {

struct DifficultColor {
    DailyTaskDifficult FIELD(Difficult);
    engine::Color FIELD(Color);
};

/// A row of the list: something to do today.
class DailyTaskViewItem final : public Component {
    COMPONENT()

    std::vector<DifficultColor> FIELD(difficultColors);

    Inject<ILocalizationManager> localizationManager;
    Inject<IDailyTasksManager> dailyTasksManager;

    Ref<Image> PART(iconImage);
    Ref<Text> PART(descriptionText);
    Ref<Text> PART(subDescriptionText);
    Ref<Text> PART(difficultText);
    Ref<Bar> PART(progressSlider);
    Ref<Text> PART(progressText);
    Ref<Object> PART(highlighterImage);
    Ref<Rows> PART(rewardsPlace);
    Ref<Button> PART(getRewardButton);
    Ref<Button> PART(changeTaskButton);
    Ref<Text> PART(changePrice);
    Ref<Object> PART(rewardTakenIcon);

    void OnFrame() override;

public:
    void Repaint(const DailyTaskViewInfo& info);
    void OnClick(Action<void()> takeReward, Action<void()> changeTask);
    void TakeFocus();
};

}  // namespace Vontra::Zan::Global::DailyTasks
