#include "engine/render/passes/ContactPass.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "engine/render/Stage.h"
#include "engine/render/camera/Frustum.h"
#include "engine/render/shaders/Shaders.h"

namespace engine {

namespace {

constexpr float SmallestWidth = 2;  // px

ContactData ToData(const ModelInstance& model) {
    const Contact& contact = model.GetModel().contact;
    const Matrix& place = model.Place();
    const Vec3 center = model.Foot() + place.Direction({contact.center.x, 0, contact.center.y});
    const Vec3 along = place.right.Flat().Normalized();
    const float scale = model.Scale();
    return {{center.x, center.y, center.z},
            contact.darkness,
            {along.x, along.z},
            {contact.half.x * scale, contact.half.y * scale},
            contact.width * scale};
}

}  // namespace

ContactPass::ContactPass(const gl::Shapes& shapes)
    : program("contact", {shaders::VertexLight, shaders::ContactVertex}, {shaders::ContactFragment}),
      instances(shapes, sizeof(ContactData),
                {{2, 4, offsetof(ContactData, center)},
                 {3, 4, offsetof(ContactData, along)},
                 {4, 1, offsetof(ContactData, width)}}) {}

void ContactPass::Collect(const Stage& stage, const StageCamera& camera) {
    const Frustum frustum(camera.view);
    feet.clear();
    for (const ModelInstance* model : stage.ModelsIn(&frustum)) {
        const Contact& contact = model->GetModel().contact;
        if (contact.darkness == 0 || !model->visible || !(camera.layers >> model->layer & 1)) continue;
        const float radius = contact.half.Length() + contact.width;
        const Vec3 center = model->Foot();
        if (!frustum.Touches(center, radius)) continue;
        if (contact.width * frustum.PixelsPerMetre(frustum.Depth(center) - radius) < SmallestWidth) continue;
        feet.push_back(ToData(*model));
    }
}

void ContactPass::Draw(const View& view) {
    if (feet.empty()) return;
    program.Use();
    glUniform2f(program.Find("planes"), view.nearPlane, view.farPlane);
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    glCullFace(GL_FRONT);  // the far sides are there even when the eye is inside
    instances.Draw(PartMesh::BoxPlain, feet);
    glCullFace(GL_BACK);
    glDisable(GL_BLEND);
}

}  // namespace engine
