#include "engine/objects/Component.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::UI {

/// Tells which keys there are, the first time that its view opens.
class KeysHint final : public engine::Component {
    COMPONENT()
    float FIELD(lasts, 9, "s");

    void OnFrame() override {
        if ((lasts -= GetTime().Delta()) <= 0) Owner().SetActive(false);
    }
};

}  // namespace Vontra::Zan::Mission::UI
