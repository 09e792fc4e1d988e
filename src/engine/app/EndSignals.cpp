#include "engine/app/EndSignals.h"

#include <csignal>

namespace engine {

namespace {

constexpr int Endings[] = {SIGHUP, SIGINT, SIGTERM};
volatile std::sig_atomic_t haveCome = 0;

}  // namespace

EndSignals::EndSignals() {
    haveCome = 0;
    struct sigaction action {};
    action.sa_handler = [](int) { haveCome = 1; };
    action.sa_flags = static_cast<int>(SA_RESETHAND) | SA_RESTART;
    for (const int each : Endings) sigaction(each, &action, nullptr);
}

EndSignals::~EndSignals() {
    for (const int each : Endings) std::signal(each, SIG_DFL);
}

bool EndSignals::HaveCome() const { return haveCome; }

}  // namespace engine
