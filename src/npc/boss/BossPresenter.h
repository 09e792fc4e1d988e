#pragma once

#include "npc/presenters/BaseNPCPresenter.h"

namespace engine {
class NavAgent;
}

namespace Vontra::Zan::Mission::Boss {

/// By it whoever comes near knows that this is a boss.
class BossSource final : public Mission::Common::BaseSource {
    COMPONENT()
public:
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::Boss; }
};

/// Carries a boss over the ground.
class BossPresenter final : public NPC::BaseNPCPresenter {
    COMPONENT()
public:
    void Setup(Object& model, const Asset<Avatar>& modelAvatar, int bossID) override;
    NavAgent& GetAgent() const;
    void TogglePresenter(bool status) { Owner().SetActive(status); }
    bool IsShowed() const { return Owner().IsActive(); }
};

}  // namespace Vontra::Zan::Mission::Boss
