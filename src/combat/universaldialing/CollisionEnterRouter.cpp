#include "combat/universaldialing/CollisionEnterRouter.h"

namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter {

DEFINE_COMPONENT(CollisionEnterRouter)

}  // namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter
