#pragma once

#include <memory>

#include "engine/paint/Painter.h"
#include "engine/ui/graphics/Graphic.h"

namespace engine {

class Texture;

/// {Image: "icons/cash"}, or a texture that the game drew: a map, a photo. With neither it is a plain rectangle. In a
/// panel's own rectangle a texture fills the panel up to its border.
class Image final : public Graphic {
    DECLARE_COMPONENT()
    std::string FIELD(drawing);
    float FIELD(fillAmount, 1);  ///< may lie outside of [0, 1], where it shows nothing or all
    ShownFrom FIELD(fillFrom, ShownFrom::Left);

public:
    const std::string& DrawingName() const { return drawing; }  ///< empty: none
    void SetDrawing(std::string name);
    void SetTexture(std::shared_ptr<const Texture> value);
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float value);

private:
    void FindNames() override;
    Color ColorOn(const Ground& ground) const override { return texture ? Color() : Graphic::ColorOn(ground); }
    void Paint(Painter& painter, Vec2 size, const Ground& ground) override;
    const Drawing* found = nullptr;
    std::shared_ptr<const Texture> texture;
};

}  // namespace engine
