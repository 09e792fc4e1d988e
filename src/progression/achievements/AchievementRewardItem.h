#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"

namespace Vontra::Zan::Global::Achievements {

/// One thing that a level pays, in the row of its achievement.
class AchievementRewardItem final : public Component {
    COMPONENT()
    Ref<Image> PART(itemIcon);

public:
    void SetUp(const std::string& icon) { itemIcon->SetDrawing(icon); }
};

}  // namespace Vontra::Zan::Global::Achievements
