#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::MiniGame {

class IMiniGameSettings {
public:
    virtual ~IMiniGameSettings() = default;
};

/// The player plays a game in the game, on the nearest thing of its kind. Plain Play() throws.
class IMiniGameActor : public virtual IPlayerActor {
public:
    using IPlayerActor::Play;
    /// Null, or settings of another game: the actor's own hold. He may be back on foot already when it returns.
    virtual void Play(const IMiniGameSettings* settings) = 0;
};

/// A mode out of which he can begin to play.
class IAvailableToMiniGame {
public:
    virtual ~IAvailableToMiniGame() = default;
    /// Nothing happens when there is no such game: `LaunchMiniGame<ITreadmillActor>(&settings)`.
    template <class Actor>
    void LaunchMiniGame(const IMiniGameSettings* settings) {
        LaunchMiniGame([](IMiniGameActor& actor) { return dynamic_cast<Actor*>(&actor) != nullptr; }, settings);
    }

protected:
    virtual void LaunchMiniGame(bool (*isThatOne)(IMiniGameActor&), const IMiniGameSettings* settings) = 0;
};

}  // namespace Vontra::Zan::Mission::MiniGame

namespace Vontra {
using namespace Zan::Mission::MiniGame;
}
