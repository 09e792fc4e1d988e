/*
 * Carries simulated time from one run to the next through a file: the constructor loads uptime and
 * start date, while Shift, Sleep and the destructor write them back.
 */
#include "engine/platform/device/SimulatedClock.h"

#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/data/Value.h"
#include "engine/platform/files/SafeFile.h"

namespace engine {

namespace {

/// What a later run has to know.
struct KeptTime {
    double FIELD(uptime, 0, "s");
    DateTime FIELD(start);
};

}  // namespace

SimulatedClock::SimulatedClock(const Time& time, std::string newFile) : time(time), file(std::move(newFile)) {
    const Value saved = file.empty() ? Value() : SafeFile(file).Read();
    if (saved.IsNull()) return;
    KeptTime kept;
    Reader reader(file);
    TypeIo<KeptTime>::Read(saved, kept, reader);
    reader.ThrowMistakes();
    // The old uptime counts as sleep: 100 s kept and 20 s of new frames give an uptime of 120 s.
    slept = kept.uptime;
    start = kept.start;
}

SimulatedClock::~SimulatedClock() {
    // Writing can throw, and an exception must not leave a destructor.
    RunLogged("the time of this machine can't be kept", [this] { Keep(); });
}

void SimulatedClock::Shift(TimeSpan length) {
    start = start + length;
    Keep();
}

void SimulatedClock::Sleep(double seconds) {
    slept += seconds;
    Keep();
}

void SimulatedClock::Keep() const {
    if (file.empty()) return;
    Value value;
    TypeIo<KeptTime>::Write({Uptime(), start}, value);
    SafeFile(file).Write(value);
}

}  // namespace engine
