#pragma once

#include "core/Manager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "world/map/IBaseMapInfo.h"

namespace Vontra::Zan::Global::Map {

/// Shows what is known of a mark. There is one for each kind of record.
class BaseMapInfoPanel : public Component {
public:
    virtual bool IsFor(const IBaseMapInfo& mapInfo) const = 0;
    virtual void RepaintPanel(const IBaseMapInfo& mapInfo);
    virtual void ClosePanel() { Owner().SetActive(false); }
    /// Where keys begin; null: with the way there.
    virtual Button* MainButton() const { return nullptr; }
    bool BuildPathToThisPoint() const { return buildPathToThisPoint; }

private:
    bool FIELD(buildPathToThisPoint, true);  // a button leads the player there
    Ref<Text> PART(title);
    Ref<Image> PART(kind);
};

/// The same, told the record as what it is.
template <class Info>
class MapInfoPanelFor : public BaseMapInfoPanel {
public:
    bool IsFor(const IBaseMapInfo& mapInfo) const final { return dynamic_cast<const Info*>(&mapInfo); }
    void RepaintPanel(const IBaseMapInfo& mapInfo) final {
        BaseMapInfoPanel::RepaintPanel(mapInfo);
        Repaint(dynamic_cast<const Info&>(mapInfo));
    }

private:
    virtual void Repaint(const Info&) {}
};

}  // namespace Vontra::Zan::Global::Map
