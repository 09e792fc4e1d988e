#pragma once

#include "core/Manager.h"
#include "engine/math/Bounds.h"

namespace Vontra::Zan::Mission::SecretPlaces {

/// Where a secret place can be found.
class SecretPlaceObject final : public Component {
    COMPONENT()
    std::string FIELD(secretPlaceName, "", "SecretPlace");
    Ref<Object> FIELD(placeholder);  ///< stands there while the place is not

public:
    // Seen from this object.
    Bounds FIELD(loadBounds, Bounds{{0, 0, 0}, {60, 60, 60}});
    Bounds FIELD(placeBounds, Bounds{{0, 5, 0}, {8, 8, 8}});

    const std::string& GetSecretPlaceName() const { return secretPlaceName; }
    void SetName(const std::string& name) { secretPlaceName = name; }
    void ShowPlaceholder(bool state) {
        if (placeholder) placeholder->SetActive(state);
    }
};

/// Has the secret places of a location.
class SecretPlaceHelper final : public Component {
    COMPONENT()
public:
    std::vector<SecretPlaceObject*> GetSecretPlaces() const {
        return ComponentsBelow<SecretPlaceObject>(Owner(), Inactive::Included);
    }
};

}  // namespace Vontra::Zan::Mission::SecretPlaces
