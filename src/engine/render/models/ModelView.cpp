/*
 * Puts a model on the stage as an instance and keeps its place, colours and joints in step with
 * the object it belongs to. Showing creates the instance, applies the look and collects the
 * objects whose names match joints; a refresh then moves the instance and hands it this view as
 * the poser for the remaining joints. Hiding drops the instance, so the other methods check for it
 * first or are called only where there is one.
 */
#include "engine/render/models/ModelView.h"

#include "engine/data/Value.h"
#include "engine/render/Graphics.h"

namespace engine {

DEFINE_COMPONENT(ModelView)

void TypeIo<ModelPaints>::Read(const Value& from, ModelPaints& to, Reader& reader) {
    if (!from.AsMap()) return reader.WrongKind(from, "colours by their letters");
    to.paints.clear();
    for (const Value::Member& member : *from.AsMap()) {
        if (member.name.size() != 1) reader.Mistake(member.value, "a colour's name is one letter");
        // Reading goes on after a mistake, so an empty name needs a letter to stand in.
        to.paints.push_back({member.name.empty() ? '?' : member.name[0], {}, 0});
        TypeIo<Color>::Read(member.value, to.paints.back().color, reader);
    }
}

void TypeIo<ModelPaints>::Write(const ModelPaints& from, Value& to) {
    to = Value::Map();
    for (const Paint& paint : from.paints) {
        Value color;
        TypeIo<Color>::Write(paint.color, color);
        to.Set(std::string(1, paint.letter), std::move(color));
    }
}

void ModelView::SetModel(const std::string& name) {
    model = name;
    if (!IsRunning()) return;
    Hide();
    Show(GetGraphics().GetStage());
    RefreshLater();
}

void ModelView::SetLightsOn(bool value) {
    lightsOn = value;
    if (instance) instance->lightsOn = value;
}

Bounds ModelView::WorldBounds() const {
    const Matrix& place = Pose().ToWorld();
    return model.empty() ? Bounds{place.origin, {}} : GetGraphics().GetModels().Get(model).bounds.Moved(place);
}

void ModelView::Show(Stage& stage) {
    if (model.empty()) return;
    instance.emplace(stage, GetGraphics().GetModels().Get(model));
    JoinBatch();
    ApplyLook();
    instance->lightsOn = lightsOn;
    joints.assign(instance->GetModel().joints.size(), {});
    hasJoints = false;
    FindJoints(skeleton ? *skeleton : Owner());
}

/// The letter of the paint that a property stands for, or 0.
static char PaintOf(NameId property) {
    if (property == "_ColorVar0") return 'P';
    if (property == "_ColorVar1") return 'Q';
    for (char letter = 'A'; letter <= 'z'; ++letter) {
        if (property == std::string_view(&letter, 1)) return letter;
    }
    return 0;
}

void ModelView::ApplyLook() {
    instance->ResetLook();
    for (const Paint& paint : paints.paints) instance->SetPaint(paint.letter, paint.color);
    ForEachProperty([&](const Material::Value& value) {
        // Properties are set after the view's own paints, so they have the last word on a letter;
        // 0 means that the property is no paint.
        if (const char letter = PaintOf(value.property)) instance->SetPaint(letter, value.color);
        if (value.property == "_MainTex") instance->SetPattern(value.texture);
    });
    const Material::Value* const flatness = FindProperty("_Flatness");
    instance->SetTint(ColorProperty("_Color"), flatness ? flatness->number : 0);
}

void ModelView::JoinBatch() {
    if (instance) instance->Join(Batch());
}

void ModelView::Hide() {
    instance.reset();
    joints.clear();
}

void ModelView::FindJoints(const Object& above) {
    for (Object* child : above.Children()) {
        const int joint = instance->GetModel().FindJoint(child->Name());
        // Index 0 is the root, which goes with the view itself, and a negative one means no such
        // joint. Objects that match nothing are still searched below.
        if (joint > 0) {
            joints[joint] = child;
            hasJoints = true;
        }
        FindJoints(*child);
    }
}

void ModelView::Refresh() {
    if (!instance) return;
    if (TakeLookChange()) ApplyLook();
    instance->layer = Owner().Layer();
    if (Pose().IsOnItsWay()) RefreshLater();
    Transform::SeenTogether seen;
    instance->SetPlace(seen.PlaceOf(Pose()));
    // Past this line some index above 0 was found, so joints has at least two entries.
    if (!hasJoints) return;
    // The first one carries the others, as a rule: it tells where the figure is.
    if (joints[1]) instance->SetJoint(1, seen.PlaceOf(joints[1]->Pose()));
    instance->PoseLater(*this);
    RefreshLater();
}

void ModelView::SetJoints() {
    Transform::SeenTogether seen;
    // Refresh has already placed joint 1, and joint 0 goes with the instance.
    for (size_t i = 2; i < joints.size(); ++i) {
        if (joints[i]) instance->SetJoint(static_cast<int>(i), seen.PlaceOf(joints[i]->Pose()));
    }
}

}  // namespace engine
