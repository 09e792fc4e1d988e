#pragma once

#include "services/panelmanager/IReturnablePanel.h"
#include "services/panelmanager/IView.h"

namespace engine {
class RectTransform;
}

namespace Vontra::Zan::Global::Map {

struct IBaseMapInfo;

/// The map of the city: what the menu shows while a mission waits.
class IMapView : public virtual IView, public virtual IReturnablePanel {
public:
    /// In the panel for records of its kind; throws when there is none.
    virtual void ShowInfoPanel(const IBaseMapInfo& info) = 0;
    /// The same mark, when something about it has changed: keys go on where they are.
    virtual void RefreshInfoPanel(const IBaseMapInfo& info) = 0;
    virtual void CloseInfoPanel() = 0;
    /// The ways to all other screens; closes them if they are open.
    virtual void ShowMenuPanel() = 0;
    virtual void CloseMenuPanel() = 0;
    /// What the next level of the building brings whose panel shows.
    virtual void UpgradeMechanicBuildingClick() = 0;
    /// Where the map brings a mark that was selected.
    virtual const RectTransform& GetTransformForCentrize() const = 0;
};

}  // namespace Vontra::Zan::Global::Map

namespace Vontra {
using namespace Zan::Global::Map;
}
