#include "core/ScriptCommands.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Mission::Map {

/// Lets scripts mark places on the map: `mark MetroStation 120 -40`
class MapCommand final : public ScriptCommands {
    COMPONENT()

    Inject<IMapManager> mapManager;

    void PostResolved() override {
        Add("mark", [this](ScriptWords& words) {
            const std::string name = words.Text();
            const EnumNames::Member* const type = NamesOf(MapIconType{}).Find(name);
            if (!type) throw ScriptError("there is no kind of mark " + name);
            const float x = words.Number(), z = words.Number();
            mapManager->SetMapIcon(IMapMarks::Permanent, MapIconType{type->value}, {x, 0, z}, {},
                                   MapIconTemplateType::Common);
        });
    }
};

}  // namespace Vontra::Zan::Mission::Map
