#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/render/models/ModelBatch.h"

namespace engine {

/// Draws what several objects show as one group, for as long as it exists. The objects can still come and go.
class StaticBatch final : public Component {
    COMPONENT()
public:
    /// What is on these objects themselves.
    void Combine(const std::vector<Object*>& things);
    ModelBatch& Models() { return *models; }

private:
    void OnCreated() override;

    std::optional<ModelBatch> models;
};

}  // namespace engine
