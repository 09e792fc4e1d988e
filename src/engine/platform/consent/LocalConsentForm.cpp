/*
 * Asks for consent with a card and keeps the answers in a file in the data folder. An update
 * decides whether the form is available; only then, and if no purposes are stored yet, is the card
 * shown. A press goes through the queue of late answers to Dismiss, which stores the choice and
 * then tells the caller. Text reads the file anew each time, so it sees a stored choice at once.
 */
#include "engine/platform/consent/LocalConsentForm.h"

#include <system_error>

#include "engine/data/Value.h"
#include "engine/platform/device/Device.h"

namespace engine {

LocalConsentForm::LocalConsentForm(ConsentSettings settings, const Device& device, Cards& cards, const Time& time)
    : settings(std::move(settings)),
      device(device),
      cards(cards),
      file(device.DataFolder() + "/consent.json5"),
      answers(time) {}

void LocalConsentForm::Update(Answer updated) {
    answers.Add(settings.delay, [this, updated = std::move(updated)] {
        const bool reached = device.IsNetworkReachable();
        // Without a network the result of the last update stays in force.
        if (reached) available = settings.applies;
        updated(reached ? "" : "there is no network");
    });
}

void LocalConsentForm::ShowIfRequired(Answer whenDismissed) {
    dismissed = std::move(whenDismissed);
    if (available && Text("IABTCF_PurposeConsents").empty()) {
        card = cards.Show(MakeCard(), [this](int button, const std::vector<bool>& choices) {
            // Dismiss destroys the card, so it waits for a frame instead of running inside the
            // card's own callback. The choices are copied because they come by reference.
            answers.Add(0, [this, button, choices] { Dismiss(button, choices); });
        });
    } else {
        // The exchange empties the member before the call, so the callback may itself ask for the
        // form again.
        answers.Add(0, [this] { std::exchange(dismissed, {})(""); });
    }
}

void LocalConsentForm::Dismiss(int button, const std::vector<bool>& choices) {
    // Two presses before the next frame queue two calls; the first one removes the card.
    if (!card) return;  // a second press
    card.reset();
    std::string failure;
    try {
        Store(button, choices);
    } catch (const std::system_error& error) {
        failure = error.what();
    }
    std::exchange(dismissed, {})(failure);
}

std::string LocalConsentForm::Text(const std::string& key) const {
    const Value values = file.Read();
    const Value* value = values.Find(key);
    return value && value->AsText() ? *value->AsText() : "";
}

Card LocalConsentForm::MakeCard() const {
    Card made;
    made.title = "Your data";
    made.text = "This form stands in for the one of a consent service. Your answers stay on this machine.";
    // Purposes come first, then vendors. Store finds each choice by this order, and the buttons
    // have to follow the order of the Button enumeration.
    for (const std::string& purpose : settings.purposes) made.choices.push_back({purpose});
    for (const ConsentVendor& vendor : settings.vendors) made.choices.push_back({vendor.name});
    made.buttons = {"Accept all", "Reject all", "Save my choice"};
    return made;
}

void LocalConsentForm::Store(int button, std::vector<bool> choices) const {
    // Missing choices count as refused.
    choices.resize(settings.purposes.size() + settings.vendors.size());
    if (button != KeepChoice) choices.assign(choices.size(), button == AcceptAll);

    std::string purposes;
    std::string partners[2];  // refused, accepted
    for (size_t i = 0; i < settings.purposes.size(); ++i) purposes += choices[i] ? '1' : '0';
    for (size_t i = 0; i < settings.vendors.size(); ++i) {
        std::string& list = partners[choices[settings.purposes.size() + i]];
        list += (list.empty() ? "" : ".") + settings.vendors[i].id;
    }
    Value values;
    values.Set("IABTCF_PurposeConsents", purposes);
    // With vendors 7 and 12, of which only 7 is accepted, this gives "2~7~dv.12".
    values.Set("IABTCF_AddtlConsent", "2~" + partners[true] + "~dv." + partners[false]);
    values.Set("IABTCF_TCString", "local");  // a real one names a registered consent service
    file.Write(values);
}

}  // namespace engine
