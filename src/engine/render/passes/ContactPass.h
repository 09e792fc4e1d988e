#pragma once

#include "engine/render/gl/Instances.h"
#include "engine/render/gl/Program.h"
#include "engine/render/passes/ContactData.h"

namespace engine {

class Stage;
class StageCamera;

/// Darkens whatever is near the feet of models.
class ContactPass {
public:
    explicit ContactPass(const gl::Shapes& shapes);

    /// Reads the depth of the picture that it darkens.
    void Draw(const Stage& stage, const StageCamera& camera);

private:
    gl::Program program;
    gl::Instances instances;
    std::vector<ContactData> feet;
};

}  // namespace engine
