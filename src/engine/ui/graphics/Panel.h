#pragma once

#include "engine/paint/Plate.h"
#include "engine/ui/graphics/Graphic.h"

namespace engine {

struct PanelLook;

/// The ground of a button, a row, a card ...: {Panel: "go"}. What lies on it takes its colours from it.
class Panel final : public Graphic {
    DECLARE_COMPONENT()
    std::string FIELD(style);
    bool FIELD(chosen, false);

public:
    /// Canvas units by which graphics may reach out of their rectangles, and what lies on a panel out of the panel's.
    /// So long lists cost little beyond the rows that are seen.
    static constexpr float Reach = 16;

    Panel();

    const std::string& Style() const { return style; }
    void SetStyle(const std::string& name);
    bool IsChosen() const { return chosen; }  ///< the tab that is open, the row that is picked
    void SetChosen(bool value);

    const PanelLook& Look() const { return *look; }
    Ground GetGround() const;
    /// Its own, from its upper left corner.
    Plate Shape(Vec2 size) const;
    /// How far what lies on it is pushed down and right, in canvas units.
    float Push() const;

    // As whatever handles pointers on the object says:
    void SetHovered(bool value);
    void SetPressed(bool value);
    void SetDisabled(bool value);

    void FindNames() override;

private:
    void OnEnabled() override;
    bool Advance(float delta) override;
    Color ColorOn(const Ground&) const override;
    void Paint(Painter& painter, Vec2 size, const Ground& ground) override;

    const PanelLook* look;
    bool hovered = false, pressed = false, disabled = false;
    float hover = 0, press = 0;  // shares of the way there
};

}  // namespace engine
