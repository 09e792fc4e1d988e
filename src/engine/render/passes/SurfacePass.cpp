#include "engine/render/passes/SurfacePass.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>

#include "engine/render/Stage.h"
#include "engine/render/shaders/Shaders.h"

namespace engine {

SurfacePass::SurfacePass()
    : lit("lit surface", {shaders::VertexLight, shaders::SurfaceVertex},
          {shaders::Light, shaders::Day, shaders::Shade, "const bool isLit = true;\n", shaders::SurfaceFragment}),
      unlit("surface", {shaders::VertexLight, shaders::SurfaceVertex},
            {shaders::Light, shaders::Day, shaders::Shade, "const bool isLit = false;\n", shaders::SurfaceFragment}),
      flat("flat surface", {shaders::VertexLight, shaders::FlatVertex}, {shaders::FlatFragment}),
      white(Picture{1, 1, {255, 255, 255, 255}}) {
    using Corner = Surface::Corner;
    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangles.Id());
    glBindBuffer(GL_ARRAY_BUFFER, corners.Id());
    for (const int location : {0, 1, 2}) glEnableVertexAttribArray(location);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Corner), nullptr);
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner),
                          reinterpret_cast<const void*>(offsetof(Corner, texel)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner),
                          reinterpret_cast<const void*>(offsetof(Corner, color)));
    glBindVertexArray(0);
}

SurfacePass::~SurfacePass() { glDeleteVertexArrays(1, &layout); }

void SurfacePass::Collect(const Stage& stage, const StageCamera& camera) {
    shown.clear();
    batches.clear();
    allCorners.clear();
    allTriangles.clear();
    for (const Surface* surface : stage.surfaces) {
        if (!surface->triangles.empty() && camera.layers >> surface->layer & 1) shown.push_back(surface);
    }
    const Vec3 forward = camera.view.rotation * Vec3::Forward();
    std::stable_sort(shown.begin(), shown.end(), [&](const Surface* a, const Surface* b) {
        if (a->order != b->order) return a->order < b->order;
        return Dot(a->corners[0].point, forward) > Dot(b->corners[0].point, forward);
    });
    for (const Surface* surface : shown) Add(*surface);
}

void SurfacePass::Add(const Surface& surface) {
    const bool isAlike =
        !batches.empty() && batches.back().texture == surface.texture && batches.back().lit == surface.lit;
    if (!isAlike) batches.push_back({surface.texture, surface.lit, allTriangles.size(), 0});
    const uint32_t offset = static_cast<uint32_t>(allCorners.size());
    allCorners.insert(allCorners.end(), surface.corners.begin(), surface.corners.end());
    for (const uint32_t corner : surface.triangles) allTriangles.push_back(offset + corner);
    batches.back().count += surface.triangles.size();
}

void SurfacePass::Draw(bool isPlain) {
    if (batches.empty()) return;
    corners.Fill(allCorners.data(), allCorners.size() * sizeof(Surface::Corner));
    triangles.Fill(allTriangles.data(), allTriangles.size() * sizeof(uint32_t));
    glEnable(GL_BLEND);
    // What is filmed into a texture stays opaque.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_POLYGON_OFFSET_FILL);  // many lie on the ground
    glPolygonOffset(-1, -16);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glBindVertexArray(layout);
    for (const Batch& batch : batches) Draw(batch, isPlain);
    glBindVertexArray(0);
    glDepthMask(GL_TRUE);
    glEnable(GL_CULL_FACE);
    glDisable(GL_POLYGON_OFFSET_FILL);
    glDisable(GL_BLEND);
}

void SurfacePass::Draw(const Batch& batch, bool isPlain) {
    const gl::Program& program = isPlain && !batch.texture ? flat : batch.lit > 0 ? lit : unlit;
    program.Use();
    glActiveTexture(GL_TEXTURE4);
    glBindTexture(GL_TEXTURE_2D, (batch.texture ? *batch.texture : white).Name());
    if (&program == &lit) glUniform1f(program.Find("lit"), batch.lit);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.count), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(batch.first * sizeof(uint32_t)));
}

}  // namespace engine
