#include "engine/render/passes/SurfacePass.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>

#include "engine/render/Stage.h"
#include "engine/render/shaders/Shaders.h"

namespace engine {

SurfacePass::SurfacePass()
    : lit("lit surface", {shaders::light, shaders::surfaceVertex},
          {shaders::light, shaders::day, shaders::shade, "const bool isLit = true;\n", shaders::surfaceFragment}),
      unlit("surface", {shaders::light, shaders::surfaceVertex},
            {shaders::light, shaders::day, shaders::shade, "const bool isLit = false;\n", shaders::surfaceFragment}),
      flat("flat surface", {shaders::light, shaders::flatVertex}, {shaders::flatFragment}),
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

void SurfacePass::Draw(const Stage& stage, const StageCamera& camera) {
    shown.clear();
    for (const Surface* surface : stage.surfaces) {
        if (!surface->triangles.empty() && camera.layers >> surface->layer & 1) shown.push_back(surface);
    }
    if (shown.empty()) return;
    const Vec3 forward = camera.view.rotation * Vec3::Forward();
    std::stable_sort(shown.begin(), shown.end(), [&](const Surface* a, const Surface* b) {
        if (a->order != b->order) return a->order < b->order;
        return Dot(a->corners[0].point, forward) > Dot(b->corners[0].point, forward);
    });
    glEnable(GL_BLEND);
    // What is filmed into a texture stays opaque.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_POLYGON_OFFSET_FILL);  // many lie on the ground
    glPolygonOffset(-1, -16);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    for (size_t next = 0; next < shown.size();) next = DrawAlike(next, camera.plain);
    glDepthMask(GL_TRUE);
    glEnable(GL_CULL_FACE);
    glDisable(GL_POLYGON_OFFSET_FILL);
    glDisable(GL_BLEND);
}

size_t SurfacePass::DrawAlike(size_t first, bool isPlain) {
    const Surface& surface = *shown[first];
    allCorners.clear();
    allTriangles.clear();
    size_t next = first;
    for (; next < shown.size(); ++next) {
        const Surface& each = *shown[next];
        if (each.texture != surface.texture || each.lit != surface.lit) break;
        const uint32_t offset = static_cast<uint32_t>(allCorners.size());
        allCorners.insert(allCorners.end(), each.corners.begin(), each.corners.end());
        for (const uint32_t corner : each.triangles) allTriangles.push_back(offset + corner);
    }
    corners.Fill(allCorners.data(), allCorners.size() * sizeof(Surface::Corner));
    triangles.Fill(allTriangles.data(), allTriangles.size() * sizeof(uint32_t));
    const gl::Program& program = isPlain && !surface.texture ? flat : surface.lit > 0 ? lit : unlit;
    program.Use();
    glActiveTexture(GL_TEXTURE4);
    glBindTexture(GL_TEXTURE_2D, (surface.texture ? *surface.texture : white).Name());
    if (&program == &lit) glUniform1f(program.Find("lit"), surface.lit);
    glBindVertexArray(layout);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(allTriangles.size()), GL_UNSIGNED_INT, nullptr);
    glBindVertexArray(0);
    return next;
}

}  // namespace engine
