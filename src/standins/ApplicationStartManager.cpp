#include "engine/objects/Component.h"
#include "engine/objects/World.h"

namespace Vontra::StandIns {

/// There is no privacy policy to accept yet: the program goes right on to the menu.
class ApplicationStartManager final : public engine::Component {
    COMPONENT()

    void OnStarted() override { GetWorld().GetScenes().Load("Menu", engine::LoadMode::Single); }
};

}  // namespace Vontra::StandIns
