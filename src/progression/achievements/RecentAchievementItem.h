#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"

namespace Vontra::Zan::Global::Achievements {

/// An achievement that he has completed lately.
class RecentAchievementItem final : public Component {
    COMPONENT()
    Ref<Image> PART(achievementIcon);
    Ref<Object> PART(notification);

public:
    void SetUp(const std::string& icon, bool hasReward, Action<void()> open) {
        achievementIcon->SetDrawing(icon);
        notification->SetActive(hasReward);
        FindComponent<Button>(Owner())->clicked.ListenAnew(*this, std::move(open));
    }
};

}  // namespace Vontra::Zan::Global::Achievements
