#pragma once

#include <vector>

#include "services/panelmanager/IReturnablePanel.h"
#include "world/map/IMapCompass.h"
#include "world/map/IMapMarks.h"
#include "world/map/IMapPicture.h"

namespace Vontra::Zan::Mission::Map {

struct OutMapIconInfo {
    int ID = 0;
    MapIconType Type{};
};

/// The map of the city. It outlives missions: what needs one of their managers does nothing without it.
class IMapManager : public virtual IMapMarks,
                    public virtual IMapPicture,
                    public virtual IMapCompass,
                    public virtual IReturnablePanel {
public:
    // The player's own mark, and the way to it.
    virtual bool IsHaveUserMark() const = 0;
    virtual void SetUserMark(Vec3 worldPos) = 0;
    virtual void RemoveUserMark() = 0;
    virtual void PaveRouteToMark(int id) = 0;

    // What can be clicked, and what shows.
    /// Adds the marks at that place to the list; whether it holds any then.
    virtual bool GetPressedMarks(Vec3 worldPos, std::vector<OutMapIconInfo>& marks) const = 0;
    virtual IMapMarkOwner* FindMarkOwner(int id) const = 0;  ///< null where nobody answers for it
    virtual void SetHighlitedMarkID(int id) = 0;             ///< -1: none
    /// Who hides a kind twice shows it twice.
    virtual void HideIcons(const std::vector<MapIconType>& types) = 0;
    virtual void ShowIcons(const std::vector<MapIconType>& types) = 0;
    virtual void ResetHidedIcons() = 0;
    virtual bool IsHidden(MapIconType type) const = 0;
    /// The player has chosen another look.
    virtual void UpdateCustomizedMapIcons() = 0;
};

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using namespace Zan::Mission::Map;
}
