#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "services/items/ItemViewInfo.h"

namespace Vontra::Zan::Global::DailyRewards {

/// What a day of the calendar shows.
struct DayRewards {
    std::string Title;
    std::vector<ItemViewInfo> Rewards;
    bool IsAccepted = false;
    bool IsCurrent = false;
};

/// One day, as wide as its presents.
class DayRewardsContainerUIItem final : public Component {
    COMPONENT()

    float FIELD(rewardWidth, 108, "canvas units");
    float FIELD(spacing, 8, "canvas units");

    Ref<Text> PART(dayText);
    Ref<Object> PART(acceptedMark);
    Ref<Object> PART(nonAcceptedBackground);
    Ref<Object> PART(currentDayBackground);
    Ref<Rows> PART(rewardListPlace);

public:
    void SetItem(const DayRewards& day);
};

}  // namespace Vontra::Zan::Global::DailyRewards
