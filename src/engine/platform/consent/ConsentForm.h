#pragma once

#include <string>

#include "engine/base/Action.h"

namespace engine {

/// Asks players in regions where that is the law what may be done with their data. All answers come later, on the main
/// thread, with an error text or an empty one.
class ConsentForm {
public:
    using Answer = Action<void(const std::string& error)>;

    virtual ~ConsentForm() = default;
    /// Finds out whether there is a form for this player.
    virtual void Update(Answer updated) = 0;
    virtual bool IsAvailable() const = 0;
    /// Answers at once when the player has chosen before.
    virtual void ShowIfRequired(Answer dismissed) = 0;
    /// What he chose: "IABTCF_PurposeConsents", "IABTCF_AddtlConsent", "IABTCF_TCString". Empty when there is none.
    virtual std::string Text(const std::string& key) const = 0;
};

}  // namespace engine
