#pragma once

#include <memory>

#include "engine/data/Describe.h"
#include "engine/objects/System.h"
#include "engine/platform/Cards.h"
#include "engine/platform/LateAnswers.h"
#include "engine/platform/consent/ConsentForm.h"
#include "engine/platform/files/SafeFile.h"

namespace engine {

class Device;

struct ConsentVendor {
    std::string FIELD(id);  ///< its number in the list of advertising partners
    std::string FIELD(name);
};

struct ConsentSettings {
    bool FIELD(applies, false);  ///< the player is in a region with the form
    float FIELD(delay, 0.3f, "s", {0, 60});
    std::vector<std::string> FIELD(purposes);
    std::vector<ConsentVendor> FIELD(vendors);
};

/// A form of our own. Its answers stay on this machine.
class LocalConsentForm final : public ConsentForm, public System {
public:
    LocalConsentForm(ConsentSettings settings, const Device& device, Cards& cards, const Time& time);

    void Update(Answer updated) override;
    bool IsAvailable() const override { return available; }
    void ShowIfRequired(Answer whenDismissed) override;
    std::string Text(const std::string& key) const override;

    void Frame() override { answers.Give(); }

    /// From the next update on.
    void SetApplies(bool value) { settings.applies = value; }

private:
    enum Button { AcceptAll, RejectAll, KeepChoice };

    Card MakeCard() const;
    void Dismiss(int button, const std::vector<bool>& choices);
    void Store(int button, std::vector<bool> choices) const;

    ConsentSettings settings;
    const Device& device;
    Cards& cards;
    const SafeFile file;
    LateAnswers answers;
    std::unique_ptr<ShownCard> card;
    Answer dismissed;  // waits for the card
    bool available = false;
};

}  // namespace engine
