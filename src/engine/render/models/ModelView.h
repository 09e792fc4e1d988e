#pragma once

#include <optional>

#include "engine/objects/ObjectReader.h"
#include "engine/render/StagePart.h"
#include "engine/render/models/ModelInstance.h"

namespace engine {

/// Colours of a model by their letters; in data {T: "e5812a", J: "33507a"}.
struct ModelPaints {
    std::vector<Paint> paints;
};
DECLARE_TYPE_IO(ModelPaints)

/// Shows a model of data/models at its object. Joints follow the objects of their names, if there are any.
class ModelView final : public Visual, private ModelInstance::Poser {
    DECLARE_COMPONENT()

    std::string FIELD(model, "", "Model");
    ModelPaints FIELD(paints);
    bool FIELD(lightsOn, true);
    Ref<Object> FIELD(skeleton);  ///< what the joints' objects are below of; none: its own object

public:
    const std::string& ModelName() const { return model; }
    void SetModel(const std::string& name);
    void SetLightsOn(bool value);

    Bounds WorldBounds() const override;

private:
    void Show(Stage& stage) override;
    void Hide() override;
    void Refresh() override;
    bool LivesUnseen() const override { return false; }
    void JoinBatch() override;
    void FindJoints(const Object& above);
    void SetJoints() override;
    void ApplyLook();

    std::optional<ModelInstance> instance;
    std::vector<Ref<Object>> joints;  // empty: none has an object
    bool hasJoints = false;
};

}  // namespace engine
