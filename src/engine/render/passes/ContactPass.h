#pragma once

#include "engine/render/gl/Instances.h"
#include "engine/render/gl/Program.h"
#include "engine/render/passes/ContactData.h"

namespace engine {

class Stage;
class StageCamera;
struct View;

/// Darkens whatever is near the feet of models.
class ContactPass {
public:
    explicit ContactPass(const gl::Shapes& shapes);

    void PictureBegins() { instances.PictureBegins(); }
    void Collect(const Stage& stage, const StageCamera& camera);
    /// What was collected. Reads the depth of the picture that it darkens.
    void Draw(const View& view);

private:
    gl::Program program;
    gl::Instances instances;
    std::vector<ContactData> feet;
};

}  // namespace engine
