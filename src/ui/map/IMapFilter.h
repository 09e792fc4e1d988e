#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Map {

/// Marks that are shown and hidden together.
ENUM(IconSortButtonType, BoughtProperty, MainQuest, AllQuests, NotBoughtProperty, AllMap, MetroStations)

/// Which marks the map shows. What was hidden twice has to be shown twice.
class IMapFilter : public virtual IBean {
public:
    virtual void ShowIconsBySortType(IconSortButtonType group) = 0;
    virtual void HideIconsBySortType(IconSortButtonType group) = 0;
    virtual void ResetSort() = 0;
};

}  // namespace Vontra::Zan::Global::Map
