#include "npc/PersonModel.h"

#include "engine/objects/Search.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"

namespace Vontra::Zan::Mission::NPC {

namespace {

NameId PropertyOf(const Paint& paint) { return std::string_view(&paint.letter, 1); }

void Dress(ModelView& body, const std::vector<ModelPaints>& clothes, int id) {
    if (clothes.empty()) return;
    for (const ModelPaints& each : clothes) {  // of whoever had this body before
        for (const Paint& paint : each.paints) body.Properties().Forget(PropertyOf(paint));
    }
    for (const Paint& paint : clothes[static_cast<size_t>(id) % clothes.size()].paints)
        body.Properties().SetColor(PropertyOf(paint), paint.color);
}

}  // namespace

Object& TakeModel(IPoolManager& pools, const NPCStatus& person, const Template& prefab, Vec3 position, Quat rotation) {
    Object& model = pools.GetFromPool(prefab, position, rotation);
    if (auto* const body = FindComponentBelow<ModelView>(model, Inactive::Included)) {
        body->Properties().Forget("_Color");
        Dress(*body, person.Info->clothes, person.NPCID);
    }
    return model;
}

void SetShareSeen(Object& model, float share) {
    if (auto* const body = FindComponentBelow<ModelView>(model))
        body->Properties().SetColor("_Color", {1, 1, 1, share});
}

}  // namespace Vontra::Zan::Mission::NPC
