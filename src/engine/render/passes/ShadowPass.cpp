#include "engine/render/passes/ShadowPass.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <utility>

#include "engine/render/Stage.h"
#include "engine/render/passes/FrameBlock.h"
#include "engine/render/shaders/Shaders.h"

namespace engine {

ShadowPass::ShadowPass()
    : program("shadow", {shaders::VertexLight, shaders::PartVertex, shaders::ShadowVertex}, {"void main() {}"}) {}

void ShadowPass::Draw(const Stage& stage, const StageCamera& camera, gl::Instances& parts, FrameBlock& block) {
    Follow(far, camera.view, stage);
    Follow(near, camera.view, stage);
    Follow(wide, camera.view, stage);
    if (std::exchange(layers, camera.layers) != camera.layers) far.isNew = true;  // and the others with it
    if (stage.keptShadowsAreOld || far.isNew) {
        for (const ModelInstance* model : stage.ModelsIn(nullptr)) model->shadowIsKept = model->StandsStill();
        stage.keptShadowsAreOld = false;
        far.isNew = near.isNew = wide.isNew = true;
    }
    program.Use();
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(2, 2);
    for (Area* area : {&far, &near}) {
        if (area->isNew) {
            Draw(still, *area, stage, PartLists::Shadows::Kept, parts);
            Renew(*area, stage, parts);
        } else if (farIsNext == (area == &far)) {
            Renew(*area, stage, parts);
        }
        area->isNew = false;
    }
    farIsNext = !farIsNext;
    nextIsCopied = false;
    if (std::exchange(wide.isNew, false)) Draw(map, wide, stage, PartLists::Shadows::Kept, parts);
    glDisable(GL_POLYGON_OFFSET_FILL);
    Describe(block);
}

void ShadowPass::LeaveOut(FrameBlock& block) {
    // All places become the map's corner, at the depth of the sun: nothing can be before them.
    std::ranges::fill(block.worldToShadow, 0.0f);
    std::ranges::fill(block.toFineScale, 0.0f);
    std::ranges::fill(block.toFineOffset, 0.0f);
    std::ranges::fill(block.toWideScale, 0.0f);
    std::ranges::fill(block.toWideOffset, 0.0f);
}

/// Keeps the area ahead of the eye. It moves in whole pixels: the edges of shadows would crawl otherwise.
void ShadowPass::Follow(Area& area, const View& eye, const Stage& stage) const {
    View view;
    view.rotation = Quat::Look(-stage.GetSky().ToSun());
    view.orthographicSize = area.width / 2;
    view.width = view.height = static_cast<float>(area.size);
    view.nearPlane = 0;
    view.farPlane = area.depth;
    const float pixel = area.width / static_cast<float>(area.size);
    const Vec3 ahead = (eye.rotation * Vec3::Forward()).Flat().Normalized();
    Vec3 center = view.rotation.Inverse() * (eye.position + ahead * (area.width * 0.42f));
    center.x = std::floor(center.x / pixel) * pixel;
    center.y = std::floor(center.y / pixel) * pixel;
    view.position = view.rotation * (center - Vec3(0, 0, area.depth / 2));
    const bool hasSameSun = Dot(view.rotation, area.view.rotation) > 0.999999f;
    if (hasSameSun && Distance(view.position, area.view.position) < area.tolerance) return;
    area.view = view;
    area.isNew = true;
}

void ShadowPass::CopyNext() {
    if (far.isNew) return;  // there is nothing yet
    Copy(farIsNext ? far : near);
    nextIsCopied = true;
}

void ShadowPass::Renew(const Area& area, const Stage& stage, gl::Instances& parts) {
    if (area.isNew || !nextIsCopied) Copy(area);
    Draw(map, area, stage, PartLists::Shadows::NotKept, parts);
}

void ShadowPass::Copy(const Area& area) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, still.Framebuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, map.Framebuffer());
    const int top = area.bottom + area.size;
    glBlitFramebuffer(0, area.bottom, area.size, top, 0, area.bottom, area.size, top, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
}

void ShadowPass::Draw(const gl::Target& target, const Area& area, const Stage& stage, PartLists::Shadows which,
                      gl::Instances& parts) {
    glBindFramebuffer(GL_FRAMEBUFFER, target.Framebuffer());
    glViewport(0, area.bottom, area.size, area.size);
    glEnable(GL_SCISSOR_TEST);
    glScissor(0, area.bottom, area.size, area.size);
    if (which == PartLists::Shadows::Kept) glClear(GL_DEPTH_BUFFER_BIT);
    const int inside = area.size - 2 * area.border;
    glScissor(area.border, area.bottom + area.border, inside, inside);
    float toSun[16];
    FrameBlock::WorldToClip(area.view, toSun);
    glUniformMatrix4fv(program.Find("worldToSun"), 1, GL_FALSE, toSun);
    casters.CollectShadows(stage, area.view, layers, which);
    for (int mesh = 0; mesh < SolidMeshCount; ++mesh)
        parts.Draw(static_cast<PartMesh>(mesh), casters.Solid(static_cast<PartMesh>(mesh)));
    glDisable(GL_SCISSOR_TEST);
}

void ShadowPass::Describe(FrameBlock& block) const {
    float toFar[16];
    FrameBlock::WorldToClip(far.view, toFar);
    for (int axis = 0; axis < 3; ++axis) {
        const Axis coarse = InMap(far, axis);
        for (int column = 0; column < 4; ++column) {
            block.worldToShadow[column * 4 + axis] =
                toFar[column * 4 + axis] * coarse.scale + (column == 3 ? coarse.offset : 0);
        }
    }
    Lead(near, block.toFineScale, block.toFineOffset);
    Lead(wide, block.toWideScale, block.toWideOffset);
}

/// From a view's own place in [-1, 1] to the map, in shares of its size.
ShadowPass::Axis ShadowPass::InMap(const Area& area, int axis) const {
    if (axis == 2) return {0.5f, 0.5f};
    const float size = static_cast<float>(axis == 0 ? map.Width() : map.Height());
    const float half = static_cast<float>(area.size) / 2;
    return {half / size, (static_cast<float>(axis == 0 ? 0 : area.bottom) + half) / size};
}

/// All views look the same way, so that one matrix and a scale lead to each picture.
void ShadowPass::Lead(const Area& area, float (&scale)[4], float (&offset)[4]) const {
    float toFar[16], toArea[16];
    FrameBlock::WorldToClip(far.view, toFar);
    FrameBlock::WorldToClip(area.view, toArea);
    for (int axis = 0; axis < 3; ++axis) {
        const Axis coarse = InMap(far, axis), own = InMap(area, axis);
        // In the views' own places, this one's = the coarse one's * larger + moved.
        const float larger = axis == 2 ? far.depth / area.depth : far.width / area.width;
        const float moved = toArea[12 + axis] - toFar[12 + axis] * larger;
        scale[axis] = larger * own.scale / coarse.scale;
        offset[axis] = moved * own.scale + own.offset - coarse.offset * scale[axis];
    }
}

}  // namespace engine
