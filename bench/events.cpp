// Raising an event to 1, 10 and 100 listeners. Beside it, where they are installed (libsigc++-3.0-dev, libboost-dev),
// two libraries for the same.
#include <benchmark/benchmark.h>

#include <deque>

#include "core/events/IEventController.h"
#if __has_include(<sigc++/sigc++.h>)
#include <sigc++/sigc++.h>
#define HAS_SIGC
#endif
#if __has_include(<boost/signals2.hpp>)
#include <boost/signals2.hpp>
#define HAS_BOOST
#endif

namespace {

// Times one raise of an event for several kinds of signal through the same template. Announcer,
// Sigc and Boost each offer Connect and Raise, and that is all the template asks of them.
// Connecting is done before the timed loop, so only the calls to the listeners are measured. The
// libraries take part only where their headers are found.
struct Parameters {
    int oldValue, newValue;
};

struct Ear : engine::Tracked {
    int heard = 0;
    // With {1, 2} each call adds 1, so heard counts the calls.
    void Hear(Parameters parameters) { heard += parameters.newValue - parameters.oldValue; }
};

struct CountEvent : Vontra::BaseEvent {};

struct Announcer : Vontra::IEventController<CountEvent, Parameters> {
    void Connect(Ear& ear) { AddListener<CountEvent>(Vontra::On<&Ear::Hear>(&ear)); }
    void Raise(Parameters parameters) { RaiseEvent<CountEvent>(parameters); }
};

#ifdef HAS_SIGC
struct Sigc {
    sigc::signal<void(Parameters)> signal;
    void Connect(Ear& ear) { signal.connect(sigc::mem_fun(ear, &Ear::Hear)); }
    void Raise(Parameters parameters) { signal.emit(parameters); }
};
#endif

#ifdef HAS_BOOST
struct Boost {
    boost::signals2::signal<void(Parameters)> signal;
    void Connect(Ear& ear) {
        // Holds the ear by reference, so it has to stay in place while events are raised.
        signal.connect([&ear](Parameters parameters) { ear.Hear(parameters); });
    }
    void Raise(Parameters parameters) { signal(parameters); }
};
#endif

template <class Signal>
void Raise(benchmark::State& state) {
    Signal signal;
    std::deque<Ear> ears(state.range(0));
    for (Ear& ear : ears) signal.Connect(ear);
    for (auto _ : state) signal.Raise({1, 2});
    // The last to be connected stands for all.
    if (ears.back().heard == 0) state.SkipWithError("nobody was called");
}
#define LISTENERS Arg(1)->Arg(10)->Arg(100)
BENCHMARK(Raise<Announcer>)->LISTENERS;
#ifdef HAS_SIGC
BENCHMARK(Raise<Sigc>)->LISTENERS;
#endif
#ifdef HAS_BOOST
BENCHMARK(Raise<Boost>)->LISTENERS;
#endif

}  // namespace

BENCHMARK_MAIN();
