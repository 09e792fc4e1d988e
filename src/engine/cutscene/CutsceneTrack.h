#pragma once

#include "engine/base/Tracked.h"
#include "engine/data/Class.h"
#include "engine/objects/Object.h"

namespace engine {

class CutscenePlayer;

/// Something that lasts a while in a cutscene. Times are those of the cutscene.
struct CutsceneClip {
    float FIELD(start, 0, "s");
    float FIELD(length, 1, "s");

    float End() const { return start + length; }
};

template <class Clip>
float EndOfAll(const std::vector<Clip>& clips) {
    float end = 0;
    for (const CutsceneClip& clip : clips) end = clip.End() > end ? clip.End() : end;
    return end;
}

/// The clip that began last, if any has begun by that time.
template <class Clip>
const Clip* LatestClip(const std::vector<Clip>& clips, double time) {
    const Clip* latest = nullptr;
    for (const Clip& clip : clips) {
        if (clip.start <= time && (!latest || clip.start >= latest->start)) latest = &clip;
    }
    return latest;
}

/// What has passed since the last frame of a cutscene.
struct CutsceneSpan {
    double from = 0, to = 0;
    bool isFirst = false;  ///< of the cutscene, or after a jump: nothing has passed yet
};

/// One thread of a cutscene, which concerns one object. See TrackOf for kinds of one's own.
class CutsceneTrack : public Described {
public:
    /// When its last clip ends.
    virtual float End() const = 0;

    const std::string& TargetPath() const { return target; }

    void Begin(CutscenePlayer& onPlayer);
    virtual void Advance(const CutsceneSpan& span) = 0;
    /// Ends what runs: the cutscene stops, or jumps to another time.
    virtual void Interrupt() {}

    /// After it has been interrupted, to go on at another time: what clips have left behind goes.
    virtual void OnJump() {}

    virtual void OnPlay() {}  ///< before its first frame
    virtual void OnStop() {}  ///< after its last one

protected:
    CutscenePlayer& Player() const { return *player; }
    /// Null when there is no such object.
    Object* Target() const { return targetObject.Get(); }

private:
    std::string FIELD(target);  ///< path from the player's object; empty: that object itself

    CutscenePlayer* player = nullptr;
    Ref<Object> targetObject;
};

}  // namespace engine
