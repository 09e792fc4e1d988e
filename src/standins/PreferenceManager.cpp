/*
 * Keeps preferences in memory as serialized values under their keys, using each type's own read
 * and write functions. Nothing reaches the disk.
 */
#include "core/Manager.h"
#include "engine/data/Value.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::StandIns {

/// Remembers until the program ends.
class PreferenceManager final : public Component, public virtual IPreferenceManager {
    COMPONENT()

    Value objects;

    void Load(const std::string& key, const Type& type, void* value) override {
        if (const Value* saved = objects.Find(key)) {
            Reader reader(key);
            type.read(*saved, value, reader);
        } else {
            // An unknown key takes the caller's present value as its default: loading into a
            // variable holding 5 stores 5 and leaves it unchanged.
            Save(key, type, value);
        }
    }
    void Save(const std::string& key, const Type& type, const void* value) override {
        Value written;
        type.write(value, written);
        objects.Set(key, std::move(written));
    }
};

}  // namespace Vontra::StandIns
