#pragma once

#include "engine/objects/ObjectReader.h"
#include "player/input/IInputManager.h"

namespace Vontra::Zan::Common::FPSTest {

/// Steers a little to the right for as long as a test wants that.
class TestInputRaiser final : public Component {
    DECLARE_COMPONENT()
public:
    IInputManager* inputManager = nullptr;  ///< from the test
    bool RaiseInputs = false;

private:
    void OnFrame() override {
        if (inputManager && RaiseInputs) inputManager->RaiseInputEvent(InputType::Horizontal, 0.12f);
    }
};

}  // namespace Vontra::Zan::Common::FPSTest
