#include "engine/objects/Search.h"
#include "npc/presenters/BaseNPCPresenter.h"

namespace Vontra::Zan::Mission::NPC {

/// Carries who lies or falls: he is where his hips are.
class RagdollNPCPresenter final : public BaseNPCPresenter {
    COMPONENT()

    void Setup(Object& model, const Asset<Avatar>& modelAvatar, int npcId) override {
        BaseNPCPresenter::Setup(model, modelAvatar, npcId);
        NPCSource* const source = Source();
        if (!source) return;
        Object& hips = *GetModelHelper().GetBoneTransform(HumanBone::Hips);
        source->Owner().SetParent(&hips);
        source->Pose().SetLocal({}, {}, source->Pose().LocalScale());
        source->SetTransform(hips);
    }
    void DeInit() override {
        if (NPCSource* const source = Source()) source->Owner().SetParent(&Owner());
        BaseNPCPresenter::DeInit();
    }
};

}  // namespace Vontra::Zan::Mission::NPC
