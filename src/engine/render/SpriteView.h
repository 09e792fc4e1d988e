#pragma once

#include <optional>

#include "engine/render/StagePart.h"
#include "engine/render/Surface.h"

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
    void SetColor(Color value);
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int value);

    Bounds WorldBounds() const override;

private:
    void Show(Stage& stage) override { surface.emplace(stage); }
    void Hide() override { surface.reset(); }
    void Refresh() override;
    const Drawing* FindDrawing() const;

    std::optional<Surface> surface;
};

}  // namespace engine
