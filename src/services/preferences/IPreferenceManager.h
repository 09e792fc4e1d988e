#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/data/Type.h"

namespace Vontra::Zan::Global::Preferences {

/// What the game remembers from run to run, by name.
class IPreferenceManager : public virtual IBean {
public:
    /// What isn't there yet is saved as its default.
    template <class T>
    T LoadValue(const std::string& key, T defaultValue) {
        Load(key, TypeOf<T>(), &defaultValue);
        return defaultValue;
    }
    template <class T>
    void SaveValue(const std::string& key, const T& value) {
        Save(key, TypeOf<T>(), &value);
    }

protected:
    virtual void Load(const std::string& key, const Type& type, void* value) = 0;
    virtual void Save(const std::string& key, const Type& type, const void* value) = 0;
};

}  // namespace Vontra::Zan::Global::Preferences

namespace Vontra {
using namespace Zan::Global::Preferences;
}
