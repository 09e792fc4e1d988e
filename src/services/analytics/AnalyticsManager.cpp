/*
 * Turns the game's event types into the short names of a data table and passes them to the
 * adapters. The table is cleaned and indexed once at the start, before the session and retention
 * events are sent, since each lookup depends on it. Both public ways of sending end in Send, which
 * drops the event while counting is off or when its name is empty. User properties skip the table
 * but obey the same switch.
 */
#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "engine/data/Assets.h"
#include "services/analytics/AnalyticsEvents.h"
#include "services/analytics/IAnalyticsAdapter.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra::Zan::Global::Analytics {

namespace {

// Compares ranges directly, so the result doesn't depend on the locale; the underscore passes too.
bool IsAlphanumeric(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}

// Removes first and cuts afterwards, so forbidden characters don't use up the length: with a limit
// of 2, "q-st" becomes "qst" and then "qs".
std::string Clean(std::string name, size_t maxLength) {
    std::erase_if(name, [](char c) { return !IsAlphanumeric(c); });
    return name.substr(0, maxLength);
}

/// By the number of days since the first start.
const OrderedMap<int, AnalyticsEventType> retentionEvents{{0, AnalyticsEventType::RetentionDay0},
                                                          {1, AnalyticsEventType::RetentionDay1},
                                                          {7, AnalyticsEventType::RetentionDay7},
                                                          {30, AnalyticsEventType::RetentionDay30}};

}  // namespace

class AnalyticsManager final : public Component, public virtual IAnalyticsManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr size_t EventNameMaxLength = 2, ValueNameMaxLength = 10, ValueMaxLength = 10;

    Inject<IPreferenceManager> preferenceManager;
    Inject<ITimeManager> timeManager;
    InjectAll<IAnalyticsAdapter> adapters;

    Asset<AnalyticsEvents> FIELD(analyticsEvents);

    // Holds cleaned copies of the rows, one for each type.
    OrderedMap<AnalyticsEventType, AnalyticsEvent> eventDictionary;
    bool isEnabled = true;

    // The order matters: SendEvent looks its type up in the dictionary and throws if the row isn't
    // there yet.
    void PostResolved() override {
        FillEventDictionary();
        SendEvent(AnalyticsEventType::SessionStart, {});
        ReportRetention();
    }

    void FillEventDictionary() {
        if (!analyticsEvents || analyticsEvents->Events.empty()) throw DataError("the analytics events are missing");
        // Taken by value, so that cleaning changes the copy and leaves the asset as it was loaded.
        for (AnalyticsEvent event : analyticsEvents->Events) {
            event.EventName = Clean(event.EventName, EventNameMaxLength);
            event.ValueName = Clean(event.ValueName, ValueNameMaxLength);
            event.Value = Clean(event.Value, ValueMaxLength);
            if (!eventDictionary.Add(event.Type, event)) {
                throw DataError("two analytics events have the type " + ToText(event.Type));
            }
        }
    }

    // Reports at most once for each day count. A start on day 7 after one on day 1 sends
    // RetentionDay7 and RetentionUserReturn and saves 7; another start that day stops at the
    // check. Day 3 has no event of its own and sends only the return.
    void ReportRetention() {
        const DateTime now = timeManager->GetCurrentDateTime();
        // The default is now itself, so with nothing stored the two are equal and the start counts
        // as the first.
        const DateTime first = preferenceManager->LoadValue("FirstOpenDateTime", now);
        if (first == now) {
            const auto milliseconds = static_cast<int64_t>(timeManager->GetCurrentUTCUnixMilliseconds());
            SetUserProperty("zan_open_time", std::to_string(milliseconds));
        }
        const int days = (now - first).Days();
        // With nothing stored, -1 lets day 0 through and stops a negative count, which a clock set
        // back can give.
        if (preferenceManager->LoadValue("RetentionDaySent", -1) >= days) return;
        if (const AnalyticsEventType* event = retentionEvents.Find(days)) SendEvent(*event, {});
        if (days > 0) SendEvent(AnalyticsEventType::RetentionUserReturn, {});
        preferenceManager->SaveValue("RetentionDaySent", days);
    }

    void SendEvent(AnalyticsEventType type, const std::string& eventValue) override {
        const AnalyticsEvent* const event = Find(type);
        if (event && event->ValueName.empty()) {
            // Without a value name, both the table's value and the one from the caller are
            // dropped.
            Send(event->EventName, "", "", {});
        } else {
            // Also reached with Disabled, for which the second lookup gives null again and nothing
            // is sent.
            SendEventParams(type, eventValue, {});
        }
    }
    void SendEventParams(AnalyticsEventType type, const std::string& eventValue,
                         const engine::Value::Map& parameters) override {
        if (const AnalyticsEvent* event = Find(type)) {
            // The table's part comes first: "lvl" and "3" give "lvl3". The length limit was
            // applied to the table's part alone.
            Send(event->EventName, event->ValueName, event->Value + eventValue, parameters);
        }
    }
    void Send(const std::string& eventName, const std::string& valueName, const std::string& value,
              const engine::Value::Map& parameters) {
        // The switch is tested after the lookup, so a type without a row throws even while
        // counting is off.
        if (!isEnabled || eventName.empty()) return;
        for (IAnalyticsAdapter& adapter : adapters) adapter.SendEvent(eventName, valueName, value, parameters);
    }

    /// Null for what is never sent.
    const AnalyticsEvent* Find(AnalyticsEventType type) const {
        if (type == AnalyticsEventType::Disabled) return nullptr;
        if (const AnalyticsEvent* event = eventDictionary.Find(type)) return event;
        // Each type that the game sends needs a row; one that shouldn't go out gets a row with an
        // empty event name.
        throw std::logic_error("the table of analytics events has no " + ToText(type));
    }

    void SetUserProperty(const std::string& propName, const std::string& value) override {
        if (!isEnabled || propName.empty() || value.empty()) return;
        for (IAnalyticsAdapter& adapter : adapters) adapter.SetUserProperty(propName, value);
    }
    void SetAnalyticsEnabled(bool value) override { isEnabled = value; }
};

}  // namespace Vontra::Zan::Global::Analytics
