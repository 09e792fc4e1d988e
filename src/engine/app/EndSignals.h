#pragma once

namespace engine {

/// The system asks the program to end: someone logs out, closes the terminal, or presses Ctrl+C there. The first time
/// it can end in order, the second time it is killed.
class EndSignals {
public:
    EndSignals();
    ~EndSignals();
    EndSignals(const EndSignals&) = delete;

    bool HaveCome() const;
};

}  // namespace engine
