#include "quests/minigames/treadmill/TreadmillObject.h"

#include <cmath>

namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill {

DEFINE_COMPONENT(TreadmillObject)

void TreadmillObject::Roll(float way) {
    const float before = rolled;
    rolled = std::fmod(rolled + way, stripeDistance);
    Transform& place = stripes->Pose();
    place.SetLocalPosition(place.LocalPosition() - Vec3::Forward() * (rolled - before));
}

}  // namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill
