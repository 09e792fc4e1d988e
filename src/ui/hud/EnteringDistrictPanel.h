#pragma once

#include "core/Manager.h"
#include "engine/ui/Handler.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "services/timer/UITimer.h"
#include "ui/hud/EnteringDistrictInfo.h"

namespace Vontra::Zan::Mission::Hud {

/// Says whose district the player has come into.
class EnteringDistrictPanel final : public Component {
    COMPONENT()
public:
    void OpenPanel(const EnteringDistrictInfo& info);

private:
    void OnFrame() override;
    void ShowBuildings(const std::vector<AreaBuildingInfo>& infos);
    void HANDLER(DetailsClicked)();

    Ref<Image> PART(districtGround);
    Ref<Image> PART(districtIcon);
    Ref<Text> PART(districtName);
    Ref<Object> PART(danger);    // a gang holds it
    Ref<Text> PART(reputation);  // it can be driven out
    Ref<Bar> PART(reputationBar);
    Ref<UITimer> PART(timer);   // it is being taken over
    Ref<Rows> PART(buildings);  // it is his
    Ref<Object> PART(own);      // the same, where he has no buildings
    Color FIELD(disableQuestColor, Color::Hex(0xb18cff));
    Color FIELD(enableQuestColor, Color::Hex(0xd2ff3c));

    std::function<void()> onButtonClick;
    float timeLeftInSeconds = 0;
};

}  // namespace Vontra::Zan::Mission::Hud
