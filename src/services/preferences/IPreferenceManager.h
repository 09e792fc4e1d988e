#pragma once

#include <optional>

#include "core/container/Bean.h"
#include "services/preferences/SavedType.h"

namespace Vontra::Zan::Global::Preferences {

/// What the game remembers from run to run, by key: numbers, texts, enumerations, records, lists, maps. They are
/// copies: whoever changes a loaded list saves it again.
class IPreferenceManager : public virtual IBean {
public:
    /// It reaches the disk within three seconds.
    template <class T>
    void SaveValue(const std::string& key, const T& value) {
        Save(key, SavedTypeOf<T>(), &value);
    }
    /// A key without a value gets the default. Throws a DataError when another type was saved since the start of the
    /// game; numbers, flags and texts turn into each other.
    template <class T>
    T LoadValue(const std::string& key, T defaultValue) {
        if (std::optional<T> value = LoadValue<T>(key)) return std::move(*value);
        SaveValue(key, defaultValue);
        return defaultValue;
    }
    template <class T>
    std::optional<T> LoadValue(const std::string& key) {
        std::optional<T> value(std::in_place);
        if (!Load(key, SavedTypeOf<T>(), &*value)) value.reset();
        return value;
    }
    /// At once, for what must not be lost, such as purchases. False when the disk refuses; it is tried again then.
    virtual bool EmergencySave() = 0;

protected:
    virtual void Save(const std::string& key, const SavedType& type, const void* value) = 0;
    /// False when there is none, or none that can be read.
    virtual bool Load(const std::string& key, const SavedType& type, void* value) = 0;
};

}  // namespace Vontra::Zan::Global::Preferences

namespace Vontra {
using namespace Zan::Global::Preferences;
}
