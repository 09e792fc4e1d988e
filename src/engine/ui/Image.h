#pragma once

#include "engine/data/Enum.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// How much of a picture shows while it fills up.
ENUM(FillFrom, Left, Right, Bottom, Top, Clockwise)

/// {Image: "icons/cash"}, or a texture that the game drew: a map, a photo. With neither it is a plain rectangle.
class Image final : public Graphic {
    COMPONENT()
    std::string FIELD(picture);
    float FIELD(fillAmount, 1);  ///< may lie outside of [0, 1], where it shows nothing or all
    FillFrom FIELD(fillFrom, FillFrom::Left);

public:
    const std::string& PictureName() const { return picture; }  ///< empty: none
    void SetPicture(std::string name);
    void SetTexture(unsigned value);  ///< the renderer's name for it; 0: none
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float value);
    FillFrom GetFillFrom() const { return fillFrom; }

private:
    void FindNames() override;
    Color ColorOn(const Ground& ground) const override { return texture ? Color() : Graphic::ColorOn(ground); }
    void Paint(Painter& painter, Vec2 size, const Ground& ground) override;
    const Picture* found = nullptr;
    unsigned texture = 0;
};

}  // namespace engine
