#pragma once

#include "core/Manager.h"
#include "npc/camp/CampInfo.h"

namespace Vontra::Zan::Mission::Camp {

/// Floats above a camp and says how hard it is.
class CampMarker final : public Component {
    COMPONENT()
    std::vector<Ref<Object>> FIELD(filledBars);

public:
    void Repaint(CampDifficult difficult) {
        for (size_t i = 0; i < filledBars.size(); ++i) filledBars[i]->SetActive(i <= static_cast<size_t>(difficult));
    }
    void LookOnCamera(Vec3 cameraPos) {
        const Vec3 way = (Pose().Position() - cameraPos).Flat();
        if (way != Vec3()) Pose().SetRotation(Quat::Look(way));
    }
};

}  // namespace Vontra::Zan::Mission::Camp
