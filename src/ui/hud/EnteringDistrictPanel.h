#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/hud/EnteringDistrictInfo.h"

namespace Vontra::Zan::Mission::Hud {

/// Says whose district the player has come into.
class EnteringDistrictPanel final : public Component {
    COMPONENT()
public:
    void OpenPanel(const EnteringDistrictInfo& info);

private:
    void OnFrame() override;
    void ShowTimeLeft();

    Ref<Image> PART(districtIcon);
    Ref<Text> PART(districtName);
    Ref<Object> PART(danger);    // a gang holds it
    Ref<Text> PART(reputation);  // it can be driven out
    Ref<Bar> PART(reputationBar);
    Ref<Text> PART(timer);      // it is being taken over
    Ref<Text> PART(buildings);  // it is his

    float timeLeftInSeconds = 0;
};

}  // namespace Vontra::Zan::Mission::Hud
