#pragma once

#include <memory>
#include <vector>

#include "core/container/Bean.h"
#include "progression/buildings/Building.h"

namespace Vontra::Zan::Global::Buildings {

/// All buildings, for those who show them.
class IBuildings : public virtual IBean {
public:
    /// In the order of the catalogue; they never move.
    virtual const std::vector<std::unique_ptr<Building>>& All() const = 0;
    virtual bool IsIncomeReady(const Building& building) const = 0;
    /// Its upgrade, if it has taken long enough. Otherwise that takes some seconds until it is noticed.
    virtual void FinishIfReady(Building& building) = 0;

    /// Throws when there is none of that name.
    Building& Get(const std::string& name) const;
    Building* Find(int id) const;  ///< or null
};

}  // namespace Vontra::Zan::Global::Buildings
