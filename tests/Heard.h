#pragma once

#include <vector>

#include "core/events/IEventController.h"

/// What someone has announced since: `auto stars = Hear<PoliceStarsChangeEvent>(police);` and later
/// `CHECK(stars.all.size() == 1)`, `CHECK(stars.all[0].CurrentStars == 3)`.
template <class Parameters>
class Heard : public engine::Tracked {
public:
    std::vector<Parameters> all;

    template <class Event, class Base>
    Heard(const Event*, Vontra::IEventController<Base, Parameters>& announcer) {
        announcer.template AddListener<Event>(Vontra::On<&Heard::Remember>(this));
    }

private:
    void Remember(const Parameters& parameters) { all.push_back(parameters); }
};

template <class Event, class Base, class Parameters>
Heard<Parameters> Hear(Vontra::IEventController<Base, Parameters>& announcer) {
    return {static_cast<const Event*>(nullptr), announcer};
}
