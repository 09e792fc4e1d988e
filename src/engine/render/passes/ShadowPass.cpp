#include "engine/render/passes/ShadowPass.h"

#include <epoxy/gl.h>

#include "engine/render/FrameBlock.h"
#include "engine/render/Stage.h"
#include "engine/render/shaders/Shaders.h"

namespace engine {

namespace {

constexpr int farInterval = 3;       // frames; far things hardly move
constexpr float farTolerance = 10;   // m that the camera may have left its place since
constexpr float sunDistance = 300;   // m, from the middle of the area

}  // namespace

ShadowPass::ShadowPass() : program("shadow", {shaders::light, shaders::partVertex, shaders::shadowVertex}, {"void main() {}"}) {}

/// An area ahead of the eye. It moves in whole pixels: the edges of shadows would crawl otherwise.
View ShadowPass::Cover(const Area& area, const View& eye, const Stage& stage) const {
    View view;
    view.rotation = Quat::Look(-stage.GetSky().ToSun());
    view.orthographicSize = area.width / 2;
    view.width = view.height = static_cast<float>(area.size);
    view.nearPlane = 0;
    view.farPlane = sunDistance * 2;
    const float pixel = area.width / static_cast<float>(area.size);
    const Vec3 ahead = (eye.rotation * Vec3::Forward()).Flat().Normalized();
    Vec3 center = view.rotation.Inverse() * (eye.position + ahead * (area.width * 0.42f));
    center.x = std::floor(center.x / pixel) * pixel;
    center.y = std::floor(center.y / pixel) * pixel;
    view.position = view.rotation * (center - Vec3(0, 0, sunDistance));
    return view;
}

void ShadowPass::Draw(const Stage& stage, const View& eye, gl::Instances& parts, FrameBlock& block) {
    map.Begin();
    program.Use();
    glEnable(GL_SCISSOR_TEST);
    const View nextFar = Cover(far, eye, stage);
    if (age == 0 || age >= farInterval || Distance(nextFar.position, farView.position) > farTolerance) {
        farView = nextFar;
        age = 0;
        Draw(far, farView, stage, parts);
    }
    ++age;
    const View nearView = Cover(near, eye, stage);
    Draw(near, nearView, stage, parts);
    glDisable(GL_SCISSOR_TEST);
    Describe(farView, nearView, block);
}

/// Both views look the same way, so that one matrix and a scale lead to both pictures.
void ShadowPass::Describe(const View& farView, const View& nearView, FrameBlock& block) const {
    struct Axis {
        float scale, offset;
    };
    // From a view's own place in [-1, 1] to the map, in shares of its size.
    const auto inMap = [&](const Area& area, int axis) {
        const float size = static_cast<float>(axis == 0 ? map.Width() : map.Height());
        const float half = static_cast<float>(area.size) / 2;
        return axis == 2 ? Axis{0.5f, 0.5f} : Axis{half / size, (static_cast<float>(axis == 0 ? area.left : area.bottom) + half) / size};
    };
    float toFar[16], toNear[16];
    FrameBlock::WorldToClip(farView, toFar);
    FrameBlock::WorldToClip(nearView, toNear);
    for (int axis = 0; axis < 3; ++axis) {
        const Axis coarse = inMap(far, axis), fine = inMap(near, axis);
        for (int column = 0; column < 4; ++column) {
            block.worldToShadow[column * 4 + axis] = toFar[column * 4 + axis] * coarse.scale + (column == 3 ? coarse.offset : 0);
        }
        // fine = near * f + g and coarse = far * c + d, where near = far * s + t
        const float s = axis == 2 ? 1 : far.width / near.width;
        const float t = toNear[12 + axis] - toFar[12 + axis] * s;
        block.toFineScale[axis] = s * fine.scale / coarse.scale;
        block.toFineOffset[axis] = t * fine.scale + fine.offset - coarse.offset * block.toFineScale[axis];
    }
}

void ShadowPass::Draw(const Area& area, const View& fromSun, const Stage& stage, gl::Instances& parts) {
    glViewport(area.left, area.bottom, area.size, area.size);
    glScissor(area.left, area.bottom, area.size, area.size);
    glClear(GL_DEPTH_BUFFER_BIT);
    float toSun[16];
    FrameBlock::WorldToClip(fromSun, toSun);
    glUniformMatrix4fv(program.Find("worldToSun"), 1, GL_FALSE, toSun);
    casters.CollectShadows(stage, fromSun, ~0u);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(2, 2);
    for (int mesh = 0; mesh < meshCount; ++mesh) parts.Draw(static_cast<PartMesh>(mesh), casters.Solid(static_cast<PartMesh>(mesh)));
    glDisable(GL_POLYGON_OFFSET_FILL);
}

}  // namespace engine
