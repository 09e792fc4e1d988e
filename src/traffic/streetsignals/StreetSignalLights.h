#pragma once

#include "core/Manager.h"

namespace Vontra::Zan::Mission::StreetSignals {

/// What a driver or a walker looks at.
class StreetSignalLights final : public Component {
    COMPONENT()

    Ref<Object> FIELD(redLight);  // either may be missing
    Ref<Object> FIELD(greenLight);

public:
    enum class Status { GREEN, RED };

    void SetStatus(Status status) {
        if (redLight) redLight->SetActive(status == Status::RED);
        if (greenLight) greenLight->SetActive(status == Status::GREEN);
    }
};

}  // namespace Vontra::Zan::Mission::StreetSignals
