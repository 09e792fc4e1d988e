#include "engine/render/passes/PartPass.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "engine/render/Stage.h"
#include "engine/render/shaders/Shaders.h"
#include "engine/render/textures/Texture.h"

namespace engine {

using namespace shaders;

static constexpr std::string_view TowardsSun = "const bool looksAway = false;\n",
                                  AwayFromSun = "const bool looksAway = true;\n";

PartPass::PartPass(const gl::Shapes& shapes)
    : parts(shapes, sizeof(PartData),
            {{2, 4, offsetof(PartData, rows[0])},
             {3, 4, offsetof(PartData, rows[1])},
             {4, 4, offsetof(PartData, rows[2])},
             {5, 4, offsetof(PartData, half)},
             {6, 4, offsetof(PartData, top)},
             {7, 0, offsetof(PartData, color)},
             {8, 0, offsetof(PartData, glow)}}),
      day(shaders::Day),
      night(shaders::Night) {}

PartPass::Programs::Programs(std::string_view time)
    : solid("solid", {VertexLight, PartVertex, SolidVertex}, {shaders::Light, time, Shade, SolidFragment}),
      small("small", {VertexLight, time, Shade, PartVertex, SmallVertex}, {shaders::Light, time, Shade, SmallFragment}),
      far("far", {VertexLight, time, Shade, PartVertex, FarVertex}, {FarFragment}),
      patterned("patterned", {VertexLight, PartVertex, PatternVertex}, {shaders::Light, time, Shade, PatternFragment}),
      plate("plate", {VertexLight, PartVertex, PlateVertex}, {shaders::Light, time, Shade, PlateFragment}),
      wall("wall", {VertexLight, PartVertex, TowardsSun, WallVertex},
           {shaders::Light, time, Shade, TowardsSun, WallFragment}),
      shadedWall("shaded wall", {VertexLight, PartVertex, AwayFromSun, WallVertex},
                 {shaders::Light, time, Shade, AwayFromSun, WallFragment}),
      water("water", {VertexLight, PartVertex, WaterVertex}, {shaders::Light, time, Shade, WaterFragment}) {}

void PartPass::Collect(const Stage& stage, const StageCamera& camera, PartLists& lists) {
    SightLine toSubject(camera.view.position, camera.subject, camera.subjectShare);
    toSubject.LookOutOf(camera.hollowLayers);
    toSubject.LookPast(camera.slimLayers);
    lists.Collect(stage, camera.view, camera.layers, toSubject);
}

void PartPass::DrawSolid(const PartLists& lists, const View& view, bool isNight) {
    now = isNight ? &night : &day;
    // What is large comes first: it hides much of the rest. Each flush lets processors fill in what they have, while
    // more is prepared.
    for (const gl::Program* program : {&now->wall, &now->shadedWall}) {
        program->Use();
        parts.Draw(PartMesh::Wall, lists.Solid(PartMesh::Wall));
    }
    now->solid.Use();
    parts.Draw(PartMesh::BoxHuge, lists.Solid(PartMesh::BoxHuge));
    glFlush();
    now->small.Use();
    DrawRange(lists, PartMesh::BoxPlain, PartMesh::BoxPlainHalf);
    glFlush();
    DrawRange(lists, PartMesh::BoxEdged, PartMesh::BallRound);
    glFlush();
    now->far.Use();
    DrawRange(lists, PartMesh::BoxFar, PartMesh::BallFar);
    glFlush();
    DrawPaint(lists.Solid(PartMesh::Plate), view);
    DrawPatterned(lists);
    DrawWater(lists.Solid(PartMesh::Water));
    glFlush();
}

void PartPass::DrawRange(const PartLists& lists, PartMesh first, PartMesh last) {
    for (int mesh = static_cast<int>(first); mesh <= static_cast<int>(last); ++mesh)
        parts.Draw(static_cast<PartMesh>(mesh), lists.Solid(static_cast<PartMesh>(mesh)));
}

void PartPass::DrawWater(const std::vector<PartData>& water) {
    if (water.empty()) return;
    now->water.Use();
    parts.Draw(PartMesh::Water, water);
}

/// It lies on other surfaces.
void PartPass::DrawPaint(const std::vector<PartData>& paint, const View& view) {
    now->plate.Use();
    glUniform2f(now->plate.Find("halfPicture"), view.width / 2, view.height / 2);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(-1, -16);
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    parts.Draw(PartMesh::Plate, paint);
    glDisable(GL_BLEND);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

/// These are few: skins of weapons and clothes.
void PartPass::DrawPatterned(const PartLists& lists) {
    if (lists.WithPattern().empty()) return;
    now->patterned.Use();
    for (const PartLists::Patterned& each : lists.WithPattern()) {
        glActiveTexture(GL_TEXTURE4);
        glBindTexture(GL_TEXTURE_2D, each.pattern->Name());
        parts.Draw(each.mesh, std::vector<PartData>{each.part});
    }
}

void PartPass::DrawGlass(const PartLists& lists) {
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    glDepthMask(GL_FALSE);
    DrawWater(lists.Glass(PartMesh::Water));
    now->solid.Use();
    for (int mesh = 0; mesh <= SolidMeshCount; ++mesh)
        parts.Draw(static_cast<PartMesh>(mesh), lists.Glass(static_cast<PartMesh>(mesh)));
    glDepthMask(GL_TRUE);
    DrawVeiled(lists);
    glDisable(GL_BLEND);
}

/// Of what lies behind one another in them, only the nearest shows.
void PartPass::DrawVeiled(const PartLists& lists) {
    const auto draw = [&] {
        for (int mesh = 0; mesh <= SolidMeshCount; ++mesh)
            parts.Draw(static_cast<PartMesh>(mesh), lists.Veiled(static_cast<PartMesh>(mesh)));
    };
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    draw();
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthFunc(GL_EQUAL);
    draw();
    glDepthFunc(GL_LESS);
}

}  // namespace engine
