#pragma once

#include <memory>
#include <optional>

#include "engine/data/Enum.h"
#include "engine/physics/LayerMask.h"
#include "engine/render/StagePart.h"
#include "engine/render/camera/StageCamera.h"

namespace engine {

/// What a camera's picture starts from.
ENUM(ClearFlags, SkyBox, Color, Depth)

/// Films the world from where its object is. What it calculates works without a window.
class Camera final : public StagePart {
    DECLARE_COMPONENT()

    float FIELD(fieldOfView, 60, "degrees", {1, 179});
    float FIELD(orthographicSize, 0, "m");  ///< from the picture's middle to its upper edge; 0: perspective
    float FIELD(nearPlane, 0.3f, "m");
    float FIELD(farPlane, 1000, "m");
    ClearFlags FIELD(clear);
    Color FIELD(background, Color::Hex(0x0f131c));
    float FIELD(order);                         ///< later ones draw over earlier ones
    LayerMask FIELD(layers, LayerMask::All());  ///< that it sees; others throw no shadows for it either
    LayerMask FIELD(hollowLayers);              ///< what lies there isn't shown while the camera is in it
    LayerMask FIELD(slimLayers);                ///< what lies there fades as a whole while any of it is in the way
    bool FIELD(plain);  ///< no shadows and no haze: for maps. It doesn't cost the other cameras their kept shadows

public:
    /// The one that films the game: that of the first active object with the name "GameCamera", or null.
    static Camera* Main(const World& world);

    /// As the camera is now; it answers all questions about points and rays.
    View GetView() const;
    /// As the next picture shows it: a camera that moves in steps is on its way between two of them.
    View GetSeenView() const;

    float FieldOfView() const { return fieldOfView; }
    void SetFieldOfView(float degrees) { fieldOfView = degrees; }
    float OrthographicSize() const { return orthographicSize; }
    void SetOrthographicSize(float metres) { orthographicSize = metres; }  ///< 0: perspective
    float FarPlane() const { return farPlane; }
    void SetPlanes(float nearest, float farthest) { nearPlane = nearest, farPlane = farthest; }
    LayerMask Layers() const { return layers; }
    void SetLayers(LayerMask value) { layers = value; }
    void SetClear(ClearFlags flags) { clear = flags; }
    void SetBackground(Color color) { background = color; }
    /// What comes between it and that place isn't shown. `share`: how much of what is there shows, 0 to 1.
    void SetSubject(std::optional<Vec3> place, float share = 1) { subject = place, subjectShare = share; }
    /// It films into that texture, which must have been made for this; with null into the window.
    void SetTarget(std::shared_ptr<const Texture> value) { target = std::move(value); }
    /// For a small picture: while pictures come fast, it films for every other one.
    void SetLazy(bool value) { isLazy = value; }

private:
    void Show(Stage& stage) override;
    void Hide() override { filming.reset(); }
    void Refresh() override;

    std::shared_ptr<const Texture> target;
    std::optional<Vec3> subject;
    float subjectShare = 1;
    bool isLazy = false;
    std::optional<StageCamera> filming;
};

}  // namespace engine
