/*
 * Joins the parts of an event into one name and passes it, with its parameters, to the platform's
 * analytics. Each call is wrapped in a handler for the service manager, which runs it at once or
 * keeps it until the service is ready.
 */
#include "core/Manager.h"
#include "engine/platform/analytics/Analytics.h"
#include "engine/platform/device/Device.h"
#include "services/analytics/IAnalyticsAdapter.h"
#include "services/analyticsservice/IAnalyticsServiceManager.h"

namespace Vontra::Zan::Global::Analytics {

namespace {

// Empty parts leave no underscore behind: "qs", "" and "3" give "qs_3", and "qs" alone stays "qs".
std::string ConcatEventName(const std::string& eventName, const std::string& valueName, const std::string& value) {
    return eventName + (valueName.empty() ? "" : "_" + valueName) + (value.empty() ? "" : "_" + value);
}

}  // namespace

/// Hands everything on to the service, once that is ready.
class ServiceAnalyticsAdapter final : public Component, public virtual IAnalyticsAdapter, public virtual IPostResolved {
    COMPONENT()

    Inject<IAnalyticsServiceManager> analyticsServiceManager;
    Inject<engine::Analytics> analytics;
    Inject<Device> device;

    void PostResolved() override {
        analyticsServiceManager->OnAnalyticsServiceManagerReady([this] {
            analytics->SetUserProperty("sign_up_method", "Google");
            analytics->SetUserId(device->UniqueId());
        });
    }

    void SendEvent(const std::string& eventName, const std::string& valueName, const std::string& value,
                   const Value::Map& parameters) override {
        Value::Map sent;
        // Only texts and numbers are copied; a parameter of another kind is left out while the
        // event still goes.
        for (const Value::Member& parameter : parameters) {
            if (parameter.value.AsText() || parameter.value.IsNumber()) sent.push_back(parameter);
        }
        analyticsServiceManager->OnAnalyticsServiceManagerReady(
            [this, name = ConcatEventName(eventName, valueName, value), sent = std::move(sent)] {
                analytics->LogEvent(name, sent);
            });
    }
    void SetUserProperty(const std::string& propName, const std::string& value) override {
        analyticsServiceManager->OnAnalyticsServiceManagerReady(
            [this, propName, value] { analytics->SetUserProperty(propName, value); });
    }
};

}  // namespace Vontra::Zan::Global::Analytics
