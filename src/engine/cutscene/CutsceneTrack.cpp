/*
 * Ties a track to its player and finds its target before OnPlay, which runs even when there is
 * none.
 */
#include "engine/cutscene/CutsceneTrack.h"

#include "engine/base/Log.h"
#include "engine/cutscene/CutscenePlayer.h"

namespace engine {

void CutsceneTrack::Begin(CutscenePlayer& onPlayer) {
    player = &onPlayer;
    Object& owner = onPlayer.Owner();
    targetObject = target.empty() ? &owner : owner.Find(target);
    if (!targetObject) LogWarning(owner.Path() + ": no \"" + target + "\" for the cutscene");
    OnPlay();
}

}  // namespace engine
