#pragma once

#include <optional>

#include "engine/math/Vec2.h"
#include "engine/render/StagePart.h"
#include "engine/render/surfaces/Surface.h"

namespace engine {

struct Drawing;

/// A drawing of data/drawings that stands in the world: x to the right, y up.
class SpriteView final : public Visual {
    COMPONENT()

    std::string FIELD(sprite);  ///< "icons/heart"
    float FIELD(height, 1, "m");
    Color FIELD(color);
    int FIELD(sortingOrder);  ///< later ones are drawn over earlier ones

public:
    const std::string& Sprite() const { return sprite; }
    void SetSprite(const std::string& name);
    Color Shade() const { return color; }
    void SetColor(Color value);
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int value);

    Bounds WorldBounds() const override;

private:
    void Show(Stage& stage) override { surface.emplace(stage), shownDrawing = nullptr; }
    void Hide() override { surface.reset(); }
    void Refresh() override;
    void OnFieldAnimated() override {
        isPainted = false;
        RefreshLater();
    }
    const Drawing* FindDrawing() const;
    void Cut(const Drawing& drawing);
    void Paint();

    mutable const Drawing* found = nullptr;  // the one of that name, when it was last looked for
    const Drawing* shownDrawing = nullptr;
    struct Corner {
        Vec2 place;  // in heights, from the middle
        Color color;
    };
    std::vector<Corner> corners;  // of the one that is shown; its triangles are those of the surface
    bool isPainted = false;       // the surface has the present colours
    std::optional<Surface> surface;
};

}  // namespace engine
