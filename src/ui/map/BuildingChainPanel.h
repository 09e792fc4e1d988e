#pragma once

#include "core/Manager.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "ui/map/BuildingMapInfo.h"
#include "ui/map/IMapActions.h"

namespace Vontra::Zan::Global::Map {

/// All buildings that have to grow for the next level of one, and the button that orders everything.
class BuildingChainPanel final : public Component, public virtual IBean {
    COMPONENT()
    Ref<Rows> PART(steps);
    Ref<Text> PART(totalTime);
    Ref<Rows> PART(prices);
    Ref<Button> PART(startButton);

    Inject<IMapActions> mapActions;

public:
    void Open(const MechanicBuildingMapInfo& info);
    void HANDLER(UpgradeBuildingClick)() { mapActions->UpgradeBuildingClicked(); }
    void HANDLER(CancelClick)() { Owner().SetActive(false); }
};

}  // namespace Vontra::Zan::Global::Map
