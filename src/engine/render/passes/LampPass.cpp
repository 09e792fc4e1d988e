#include "engine/render/passes/LampPass.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "engine/math/Scalar.h"
#include "engine/render/Stage.h"
#include "engine/render/camera/Frustum.h"
#include "engine/render/shaders/Shaders.h"

namespace engine {

namespace {

constexpr int MapSize = 512;       // px
constexpr float MapWidth = 256;    // m
constexpr float Brightness = 28;   // of a fully lit spot, in times the fill light
constexpr float SmallestHalo = 1;  // px

}  // namespace

LampPass::LampPass(const gl::Shapes& shapes)
    : patch("lamp", {shaders::VertexLight, shaders::LampVertex}, {shaders::LampFragment, "void main() { Shine(); }"}),
      shine("halo", {shaders::VertexLight, shaders::HaloVertex}, {shaders::LampFragment, shaders::HaloFragment}),
      instances(shapes, sizeof(Lamp),
                {{2, 4, offsetof(Lamp, center)}, {3, 4, offsetof(Lamp, along)}, {4, 3, offsetof(Lamp, light)}}),
      map(gl::Target::Kind::Light, MapSize, MapSize) {}

void LampPass::PlaceMap(const View& eye, FrameBlock& block) const {
    constexpr float Pixel = MapWidth / MapSize;
    const Vec3 center = eye.position + (eye.rotation * Vec3::Forward()).Flat().Normalized() * (MapWidth * 0.45f);
    block.lampMap[0] = std::floor(center.x / Pixel) * Pixel;
    block.lampMap[1] = std::floor(center.z / Pixel) * Pixel;
    block.lampMap[2] = 1 / MapWidth;
    block.lampMap[3] = Brightness;
}

void LampPass::DrawMap(const Stage& stage, const FrameBlock& block) {
    lamps.clear();
    for (const ModelInstance* model : stage.ModelsIn(nullptr)) {
        if (!model->visible || !model->lightsOn) continue;
        for (const Light& light : model->GetModel().lights) {
            const Matrix& place = model->JointPlace(light.joint);
            const Vec3 center = place.Point(light.at + Vec3(0, 0, light.ahead)),
                       along = place.right.Flat().Normalized();
            const float reach = std::fmax(light.reach.x, light.reach.y), far = MapWidth / 2 + reach;
            if (reach == 0 || std::fabs(center.x - block.lampMap[0]) > far ||
                std::fabs(center.z - block.lampMap[1]) > far)
                continue;
            lamps.push_back(
                {{center.x, center.y, center.z},
                 0,
                 {along.x, along.z},
                 {light.reach.x, light.reach.y},
                 {light.color.r * light.color.a, light.color.g * light.color.a, light.color.b * light.color.a}});
        }
    }
    for (const PartCloud* cloud : stage.clouds) {
        for (const LooseLight& light : cloud->lights) AddOnGround(light);
    }
    map.Begin();
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE);
    glDisable(GL_CULL_FACE);
    patch.Use();
    instances.Draw(PartMesh::Plate, lamps);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
}

/// It lights a wider patch than it shines, and less of it the higher it is.
void LampPass::AddOnGround(const LooseLight& light) {
    const float reach = light.radius * 3, bright = light.color.a * Clamp01(1 - std::fabs(light.at.y) / reach);
    lamps.push_back({{light.at.x, light.at.y, light.at.z},
                     0,
                     {1, 0},
                     {reach, reach},
                     {light.color.r * bright, light.color.g * bright, light.color.b * bright}});
}

void LampPass::CollectHalos(const Stage& stage, const StageCamera& camera) {
    const Frustum frustum(camera.view);
    lamps.clear();
    CollectLoose(stage, camera, frustum);
    if (stage.GetSky().lamps > 0.5f) CollectFixed(stage, camera, frustum);
}

void LampPass::DrawHalos(const View& view) {
    if (lamps.empty()) return;
    const Vec3 right = view.rotation * Vec3::Right(), up = view.rotation * Vec3::Up();
    shine.Use();
    glUniform3f(shine.Find("right"), right.x, right.y, right.z);
    glUniform3f(shine.Find("up"), up.x, up.y, up.z);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE);
    glDepthMask(GL_FALSE);
    glDisable(GL_CULL_FACE);
    instances.Draw(PartMesh::Plate, lamps);
    glEnable(GL_CULL_FACE);
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
}

/// The sun outshines them by day.
void LampPass::CollectLoose(const Stage& stage, const StageCamera& camera, const Frustum& frustum) {
    const float share = 0.2f + 0.8f * Min(stage.GetSky().lamps, 1);
    for (const PartCloud* cloud : stage.clouds) {
        if (!(camera.layers >> cloud->layer & 1)) continue;
        for (const LooseLight& light : cloud->lights) {
            if (!frustum.Touches(light.at, light.radius)) continue;
            const float bright = light.color.a * share;
            lamps.push_back({{light.at.x, light.at.y, light.at.z},
                             light.radius,
                             {},
                             {},
                             {light.color.r * bright, light.color.g * bright, light.color.b * bright}});
        }
    }
}

void LampPass::CollectFixed(const Stage& stage, const StageCamera& camera, const Frustum& frustum) {
    for (const ModelInstance* model : stage.ModelsIn(&frustum)) {
        const std::vector<Light>& lights = model->GetModel().lights;
        if (lights.empty() || !model->visible || !model->lightsOn || !(camera.layers >> model->layer & 1)) continue;
        if (!frustum.Touches(model->Center(), model->Radius() + 2)) continue;
        for (const Light& light : lights) {
            const Vec3 at = model->JointPlace(light.joint).Point(light.at);
            if (light.halo * frustum.PixelsPerMetre(frustum.Depth(at)) < SmallestHalo) continue;
            const float bright = stage.GetSky().lamps * light.color.a;
            lamps.push_back({{at.x, at.y, at.z},
                             light.halo,
                             {},
                             {},
                             {light.color.r * bright, light.color.g * bright, light.color.b * bright}});
        }
    }
}

}  // namespace engine
