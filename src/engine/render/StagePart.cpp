#include "engine/render/StagePart.h"

#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/StaticBatch.h"

namespace engine {

Graphics& StagePart::GetGraphics() const {
    if (!graphics) graphics = &GetWorld().Get<Graphics>();
    return *graphics;
}

void StagePart::SetBatch(StaticBatch& value) {
    batch = &value;
    JoinBatch();
}

ModelBatch* StagePart::Batch() const { return batch ? &batch->Models() : nullptr; }

void StagePart::RefreshLater() {
    if (IsRunning()) GetGraphics().RefreshLater(*this);
}

Matrix StagePart::SeenPlace() {
    if (Pose().IsOnItsWay()) RefreshLater();
    return Pose().Seen();
}

void StagePart::OnEnabled() {
    Show(GetGraphics().GetStage());
    GetGraphics().RefreshLater(*this);
}

void StagePart::OnDisabled() {
    GetGraphics().ForgetRefresh(*this);
    Hide();
}

void Visual::SetMaterial(Material value) {
    material = std::move(value);
    shownVersion = ~0u;
    RefreshLater();
}

Material& Visual::Properties() {
    RefreshLater();
    return properties;
}

bool Visual::TakeLookChange() {
    if (material) RefreshLater();  // others may change it at any time
    const unsigned version = material.Version() + properties.Version();
    const bool changed = version != shownVersion;
    shownVersion = version;
    return changed;
}

const Material::Value* Visual::FindProperty(NameId name) const {
    const Material::Value* found = nullptr;
    ForEachProperty([&](const Material::Value& value) {
        if (value.property == name) found = &value;
    });
    return found;
}

Color Visual::ColorProperty(NameId name) const {
    const Material::Value* const found = FindProperty(name);
    return found ? found->color : Color();
}

}  // namespace engine
