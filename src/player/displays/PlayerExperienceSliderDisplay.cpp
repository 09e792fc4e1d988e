#include "core/Manager.h"
#include "engine/objects/Search.h"
#include "engine/ui/graphics/Bar.h"
#include "player/exp/IExpManager.h"

namespace Vontra::Zan::Mission::Player {

/// How far the player is on his way to the next level.
class PlayerExperienceSliderDisplay final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IExpManager> expManager;

    void PostResolved() override {
        Show();
        expManager->AddListener<PlayerAddExpEvent>(On<&PlayerExperienceSliderDisplay::Show>(this));
    }
    void Show() { FindComponent<Bar>(Owner())->SetShare(expManager->GetLevelProgress()); }
};

}  // namespace Vontra::Zan::Mission::Player
