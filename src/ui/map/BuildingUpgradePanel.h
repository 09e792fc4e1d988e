#pragma once

#include "core/Manager.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rows.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/map/BuildingMapInfo.h"
#include "ui/map/CurrencyPriceViewItem.h"
#include "ui/map/IMapActions.h"

namespace Vontra::Zan::Global::Map {

/// What the next level of a building brings, and the button that orders it.
class BuildingUpgradePanel final : public Component, public virtual IBean {
    COMPONENT()
    Ref<Text> PART(heading);
    Ref<Rows> PART(mascots);
    Ref<Rows> PART(garageSlots);
    Ref<Text> PART(label);  // of the button
    Ref<CurrencyPriceViewItem> PART(startButton);

    Inject<ILocalizationManager> localizationManager;
    Inject<IMapActions> mapActions;

public:
    void Open(const MechanicBuildingMapInfo& info);
    void HANDLER(UpgradeBuildingClick)() { mapActions->UpgradeBuildingClicked(); }
};

}  // namespace Vontra::Zan::Global::Map
