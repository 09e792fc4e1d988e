#pragma once

#include "core/Manager.h"
#include "engine/audio/AudioListener.h"
#include "engine/cutscene/CutscenePlayer.h"
#include "player/skins/ISkinManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/RewardType.h"

namespace Vontra::Zan::Global::Rewards {

/// Which caption the scene has.
ENUM(RewardCutsceneViewType, CountChange, ForWeapon)
enum class RewardCutsceneState { Stopped, Appear, Idle, StopRequest };

/// A short scene that presents one thing: "Reward/Gun:pistol1". Its template plays the appearance at "Idle/Appear", and
/// then what lasts until the player goes on at "Idle"; without that it lies at "Appear", and makes way by itself. A
/// rest that doesn't loop is followed by the appearance again: a deed is seen only while it is done.
class RewardCutscene final : public Component {
    DECLARE_COMPONENT()

    std::string FIELD(model);        ///< of what is shown; empty: the scene has all that it needs
    std::string FIELD(modelPrefab);  ///< "Weapon/Gun", of which that model is made; empty: the player's figure wears it
    RewardCutsceneViewType FIELD(viewType);
    float FIELD(fits, 0, "m");    ///< its longer side, so that pistol and bus are equally large; 0: as it is
    float FIELD(floats, 0, "m");  ///< the height of its middle; 0: it stands
    float FIELD(heading, 0, "degrees");

public:
    void Play(RewardType rewardType);
    /// To the pose in which it rests.
    void SkipAppearAnim();
    void Stop();

    RewardCutsceneState GetCurrentState() const { return state; }
    RewardCutsceneViewType GetViewType() const { return viewType; }
    float GetAppearanceDuration() const { return static_cast<float>(appearance->Duration()); }
    AudioListener* GetAudioListener() const;

private:
    void OnCreated() override;
    void OnFrame() override;
    void MakeThing();
    void Dress();
    void SetUpSkin(RewardType rewardType);

    Inject<ISkinManager> skinManager;
    Inject<IDatabaseManager> databaseManager;

    Ref<CutscenePlayer> appearance;
    Ref<CutscenePlayer> idle;  // null: it has no rest
    Ref<Object> thing;
    RewardCutsceneState state = RewardCutsceneState::Stopped;
    bool appears = false;  // now, or it rests
};

}  // namespace Vontra::Zan::Global::Rewards
