#include "npc/camp/CampHelper.h"

namespace Vontra::Zan::Mission::Camp {

namespace {

void FindPlaces(CampObject& camp) {
    if (!camp.NPCPlaces.empty() || !camp.Place) return;
    for (const Object* const child : camp.Place->Children()) {
        if (child->Name() != CampObject::People) continue;
        for (Object* const place : child->Children()) camp.NPCPlaces.emplace_back(place);
    }
}

}  // namespace

void CampHelper::OnCreated() {
    for (CampObject& camp : camps) FindPlaces(camp);
}

void CampHelper::Add(CampObject camp) {
    FindPlaces(camp);
    camps.push_back(std::move(camp));
}

}  // namespace Vontra::Zan::Mission::Camp
