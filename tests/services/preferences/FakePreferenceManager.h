#pragma once

#include "core/collections/OrderedMap.h"
#include "services/preferences/IPreferenceCleaner.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/preferences/SavedValue.h"

namespace Vontra {

/// Remembers as long as it lives.
class FakePreferenceManager final : public virtual IPreferenceManager, public virtual IPreferenceCleaner {
public:
    bool canSave = true;  ///< the disk takes it

    bool EmergencySave() override { return canSave; }
    void ClearAll() { objects.Clear(); }
    int Count() const { return objects.Count(); }
    void ForgetValues(const std::function<bool(const std::string& key)>& isOver) override {
        for (const auto& [key, value] : OrderedMap(objects)) {
            if (isOver(key)) objects.Remove(key);
        }
    }

private:
    void Save(const std::string& key, const SavedType& type, const void* value) override {
        objects.Remove(key);
        objects.Add(key, SavedValue(type, value));
    }
    bool Load(const std::string& key, const SavedType& type, void* value) override {
        const SavedValue* const saved = objects.Find(key);
        if (saved) saved->Read(type, value);
        return saved;
    }

    OrderedMap<std::string, SavedValue> objects;
};

}  // namespace Vontra
