#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/objects/Template.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Sound {

struct SoundInfo : IInfo {
    RECORD()
    Template FIELD(sourcePrefab);                ///< its AudioSource: how loud, how far, to what group, again and again
    std::vector<Asset<SoundClip>> FIELD(clips);  ///< each time one of them

    std::string Complaint(const IDatabaseManager&) const override {
        return clips.empty() ? "has no clips" : !sourcePrefab ? "has no sourcePrefab" : "";
    }
};

}  // namespace Vontra::Zan::Global::Sound

namespace Vontra {
using Zan::Global::Sound::SoundInfo;
}
