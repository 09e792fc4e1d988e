#pragma once

#include "core/Manager.h"

namespace Vontra::Zan::Mission::Camp {

/// Where a camp lies.
struct CampObject {
    static constexpr const char* People = "People";  ///< below its middle: all places of its people
    std::string FIELD(CampName, "", "Camp");
    Ref<Object> FIELD(Place);                   ///< its middle
    std::vector<Ref<Object>> FIELD(NPCPlaces);  ///< where its people stand; none: all of `people`
    float FIELD(DangerRadius, 20, "m", {0, 1e3});
};

/// Camps of one kind are turned, each by another angle: its things, and its people with them.
constexpr float HeadingOfCamp(Vec2 at) { return at.x * 7 + at.y * 13; }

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
