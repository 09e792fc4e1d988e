#include "vehicles/effects/TireMark.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Scene.h"

namespace Vontra::Zan::Mission::Vehicle {

TireMark::TireMark(Scene& scene, const Material& material) : view(&scene.Create("TireMark").Add<MeshView>()) {
    mesh.vertices.resize(VertexCount);
    mesh.uv = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    mesh.uv.resize(VertexCount);
    mesh.colors.resize(VertexCount, Color(1, 1, 1, 0));
    mesh.triangles.resize(VertexCount / 2 * 3);
    view->SetMaterial(material);
    view->SetMesh(&mesh);
}

TireMark::~TireMark() {
    if (view) view->Owner().Destroy();
}

void TireMark::MeshChanged() {
    if (view) view->MeshChanged();
}

void TireMark::UpdateProcess(float delta) {
    if (fading) {
        alpha -= delta;
        for (Color& color : mesh.colors) color.a = Max(color.a - delta, 0);
        MeshChanged();
    } else if (FadeTime > 0) {
        FadeTime = Max(FadeTime - delta, 0);
    } else if (FadeTime == 0) {
        fading = true;
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
