#pragma once

#include "core/Manager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "progression/achievements/BaseAchievement.h"
#include "services/content/IDatabaseManager.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Global::Achievements {

/// How far he is on the way to the next level: a row of the list.
class AchievementViewPanel final : public Component {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;
    Inject<IDatabaseManager> databaseManager;

    Ref<Image> PART(icon);
    Ref<Object> PART(lighting);
    Ref<Text> PART(achievementNameText);
    Ref<Text> PART(descriptionText);
    Ref<Text> PART(rateText);
    Ref<Text> PART(percentText);
    Ref<Bar> PART(rateFillImage);
    Ref<Rows> PART(rewardContent);
    Ref<Button> PART(getButton);

public:
    void UpdateInfo(const BaseAchievement& achievement);
    void OnClick(Action<void()> select, Action<void()> get);
    void SetSelected(bool isSelected) { lighting->SetActive(isSelected); }
    /// The keys begin with its reward, if one waits.
    void TakeFocus();
};

}  // namespace Vontra::Zan::Global::Achievements
