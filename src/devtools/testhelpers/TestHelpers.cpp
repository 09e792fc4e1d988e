#include "devtools/testhelpers/TestInputRaiser.h"
#include "devtools/testhelpers/TestTrigger.h"
#include "devtools/testhelpers/TestUtils.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Graphics.h"

namespace Vontra::Zan::Common::FPSTest {

DEFINE_COMPONENT(TestInputRaiser)

}  // namespace Vontra::Zan::Common::FPSTest

namespace Vontra::Zan::Common::TestHelpers {

DEFINE_COMPONENT(TestTrigger)

void TestTrigger::OnAfterFrame() {
    auto* const graphics = GetWorld().Find<Graphics>();
    const auto* const box = FindComponent<BoxCollider>(Owner());
    if (!graphics || !box || !graphics->GetOutlines().AreShown()) return;
    const Color color = TriggerChecked ? Color(0, 1, 0) : Color(1, 0, 0);
    graphics->GetOutlines().AddBox(Pose().ToWorld().Point(box->Center()), Pose().Rotation(), box->Size(), color);
}

Routine TestUtils::WaitForEndFrames(int frameCount) {
    for (int i = 0; i < frameCount; ++i) co_await EndOfFrame();
}

}  // namespace Vontra::Zan::Common::TestHelpers
