/*
 * Turns a callback's exception into one line of the log.
 */
#include "engine/objects/Guard.h"

#include "engine/base/Log.h"
#include "engine/objects/Component.h"

namespace engine {

void LogFailure(const Component& component, const char* callback) {
    std::string text = component.Owner().Path() + ": " + std::string(component.GetClass().Name()) + "." + callback + ": ";
    try {
        // Throws the handled exception again to reach its type; outside a handler this would end
        // the program.
        throw;
    } catch (const std::exception& failure) {
        text += failure.what();
    } catch (...) {
        text += "failed";
    }
    LogError(text);
}

}  // namespace engine
