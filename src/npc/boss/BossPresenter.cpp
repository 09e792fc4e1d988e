#include "npc/boss/BossPresenter.h"

#include "engine/navigation/NavAgent.h"
#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::Boss {

void BossPresenter::Setup(Object& model, const Asset<Avatar>& modelAvatar, int bossID) {
    BaseNPCPresenter::Setup(model, modelAvatar, bossID);
    if (auto* const source = FindComponentBelow<BossSource>(Owner())) source->Init(bossID, Owner());
}

NavAgent& BossPresenter::GetAgent() const { return *FindComponent<NavAgent>(Owner()); }

}  // namespace Vontra::Zan::Mission::Boss
