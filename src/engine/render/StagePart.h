#pragma once

#include "engine/animation/AnimationListener.h"
#include "engine/math/Bounds.h"
#include "engine/objects/Component.h"
#include "engine/render/Material.h"

namespace engine {

class Graphics;
class ModelBatch;
class Stage;
class StaticBatch;

/// A component that puts something on the stage while it is enabled.
class StagePart : public Component, public AnimationListener {
public:
    /// Its models are drawn with others from now on, for as long as the batch exists.
    void SetBatch(StaticBatch& value);

protected:
    virtual void Show(Stage& stage) = 0;
    virtual void Hide() = 0;
    /// Brings the stage up to date before a frame is drawn: after Show, a move, or a call of RefreshLater.
    virtual void Refresh() = 0;
    /// Whether it has to be refreshed while nobody looks, too.
    virtual bool LivesUnseen() const { return true; }

    /// Lets its models, if they are shown, join `Batch()`.
    virtual void JoinBatch() {}
    ModelBatch* Batch() const;

    void RefreshLater();
    /// Where this frame shows its object; while that is on its way, the next frame asks again.
    Matrix SeenPlace();
    Graphics& GetGraphics() const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override { RefreshLater(); }
    void OnLayerChanged() override { RefreshLater(); }
    void OnFieldAnimated() override { RefreshLater(); }

private:
    friend class Graphics;
    mutable Graphics* graphics = nullptr;  // once it has been asked for
    Ref<StaticBatch> batch;
    int refreshIndex = -1;  // in the list of Graphics
};

/// One that can be seen.
class Visual : public StagePart {
    Material FIELD(material);

public:
    /// Of what it shows, also while it is disabled; works without a window.
    virtual Bounds WorldBounds() const = 0;

    const Material& GetMaterial() const { return material; }
    void SetMaterial(Material value);
    /// Properties of this one alone; they count before those of its material.
    Material& Properties();

protected:
    /// Whether a property differs from what it was when this was last asked.
    bool TakeLookChange();
    const Material::Value* FindProperty(NameId name) const;
    Color ColorProperty(NameId name) const;
    /// Those of the material, then its own.
    template <class Function>
    void ForEachProperty(Function function) const {
        for (const Material* from : {&material, &properties}) {
            for (const Material::Value& value : from->Values()) function(value);
        }
    }

private:
    Material properties;
    unsigned shownVersion = ~0u;
};

}  // namespace engine
