#pragma once

#include "core/Manager.h"

namespace Vontra::Zan::Mission::Camp {

/// Where a camp lies.
struct CampObject {
    std::string FIELD(CampName, "", "Camp");
    Ref<Object> FIELD(Place);                   ///< its middle
    std::vector<Ref<Object>> FIELD(NPCPlaces);  ///< where its people stand; none: all below the middle's child "People"
    float FIELD(DangerRadius, 20, "m", {0, 1e3});
};

/// Has the camps of a location.
class CampHelper final : public Component {
    COMPONENT()
    std::vector<CampObject> FIELD(camps);

    void OnCreated() override;

public:
    void Add(CampObject camp);
    const std::vector<CampObject>& Camps() const { return camps; }
};

}  // namespace Vontra::Zan::Mission::Camp
