/*
 * Keeps the saved values in memory and writes the changed ones back encrypted. At the start the
 * list of keys is read, then the entry of each key is decrypted into the cache, and then renames
 * are applied; from there on Save and Load work on the cache. About every three seconds
 * SaveChanges takes the changed entries, a worker thread encrypts them, and Store puts the texts
 * into the preferences. EmergencySave goes the same way, but doesn't return before the disk was
 * asked to take them. Saving, loading and forgetting values throw before the start.
 */
#include <algorithm>
#include <memory>
#include <stdexcept>

#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/objects/World.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/preferences/Preferences.h"
#include "engine/platform/threads/Worker.h"
#include "services/cryptography/ICryptographyManager.h"
#include "services/preferences/IPreferenceCleaner.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/preferences/IPreferenceVersionManager.h"
#include "services/preferences/ISerializationKeyBuilder.h"
#include "services/preferences/KeepAside.h"
#include "services/preferences/PrefsVersionContainer.h"
#include "services/preferences/SavedValue.h"

namespace Vontra::Zan::Global::Preferences {

class PreferenceManager final : public Component,
                                public virtual IPreferenceManager,
                                public virtual IPreferenceCleaner,
                                public virtual IPostResolved {
    COMPONENT()

    static constexpr float SerializationCountdown = 3;  // s
    static constexpr const char* PrefsVersion = "PrefsVersion";

    Inject<ICryptographyManager> cryptoManager;
    Inject<ISerializationKeyBuilder> serializationKeyBuilder;
    Inject<IPreferenceVersionManager> preferenceVersionManager;  // starts before this one
    Inject<engine::Preferences> preferences;

    std::vector<PrefsVersionContainer> FIELD(versionContainers);

    // FromDisk values may come from damaged or differently typed saves and are read leniently.
    // Changed ones wait for the next TakeChanges, and Saved ones have been handed over by it.
    struct Entry {
        std::shared_ptr<const SavedValue> value;  // null when there is none that can be read
        enum { FromDisk, Changed, Saved } state;
    };
    OrderedMap<std::string, Entry> cache;
    // Counts the entry of the list itself, too: with two other keys it is 3. When the cache has
    // another count, TakeChanges writes the list anew.
    int listedKeys = 0;                         // in the list that is saved with them
    std::vector<std::string> forgottenEntries;  // that are still on the disk
    std::optional<Worker> workingThreadExecuter;
    SlowUpdateProc serializationUpdateProc{[this] { SaveChanges(); }, SerializationCountdown};

    void PostResolved() override {
        // Comes first, since LoadValue below throws without it.
        workingThreadExecuter.emplace(&GetTime());
        const std::string& listKey = serializationKeyBuilder->GetSerializationPostfix();
        ReadEntry(listKey);
        const auto keys = LoadValue<std::vector<std::string>>(listKey);
        // Without a readable list, the names of the entries tell the keys, and the 0 below makes
        // the next save write a new list.
        for (const std::string& key : keys ? *keys : KeysOfEntries()) ReadEntry(key);
        listedKeys = keys ? cache.Count() : 0;
        ApplyRenames();
        if (auto* const device = GetWorld().Find<Device>())
            device->savingSignal.Listen(*this, [this] { EmergencySave(); });
    }
    void OnFrame() override {
        workingThreadExecuter->Poll();
        serializationUpdateProc.ProceedOnFixedUpdate(GetTime().UnscaledDelta());
    }
    void OnDestroyed() override {
        // The start may not have come, and then there is neither a worker nor a value to save.
        if (workingThreadExecuter) EmergencySave();
    }

    /// What is loaded too early would be missing, and its default would take its place.
    void RequireStart() const {
        if (!workingThreadExecuter) throw std::logic_error("preferences are used before their own start");
    }
    void Save(const std::string& key, const SavedType& type, const void* value) override {
        RequireStart();
        // PreferenceVersionManager keeps these two entries itself, under names from the same key
        // builder.
        if (key == VersionKey || key == MaskCheckKey) throw std::logic_error("no value can be saved as " + key);
        // The value is converted here, so the caller may change its own afterwards. The former
        // SavedValue is replaced and not altered, as the worker may still be encrypting it.
        cache[key] = {std::make_shared<const SavedValue>(type, value), Entry::Changed};
    }
    bool Load(const std::string& key, const SavedType& type, void* value) override {
        RequireStart();
        const Entry* const entry = cache.Find(key);
        if (!entry || !entry->value) return false;
        // What was saved in this run got its type from the running program, so a wrong type is
        // thrown to the caller and nothing is set aside.
        if (entry->state != Entry::FromDisk) {
            entry->value->Read(type, value);
            return true;
        }
        try {
            const std::vector<std::string> mistakes = entry->value->Read(type, value);
            // The value is usable, with defaults for the parts that can't be read. Saving it again
            // would lose the original text, so that is copied first.
            if (!mistakes.empty()) KeepAside(*preferences, EntryOf(key), mistakes.front());
            return true;
        } catch (const DataError& error) {
            // The caller goes on without the value, and LoadValue with a default saves that over
            // the entry.
            KeepAside(*preferences, EntryOf(key), error.what());
            return false;
        }
    }

    void ForgetValues(const std::function<bool(const std::string& key)>& isOver) override {
        RequireStart();
        // The keys are gathered first, so that nothing is removed from the cache while the loop
        // walks through it.
        std::vector<std::string> keys;
        for (const auto& [key, entry] : cache) {
            if (isOver(key)) keys.push_back(key);
        }
        if (keys.empty()) return;
        for (const std::string& key : keys) {
            forgottenEntries.push_back(EntryOf(key));
            cache.Remove(key);
        }
        listedKeys = 0;  // as many new ones may come before they are counted again
    }

    /// One without a value is forgotten.
    using Values = std::vector<std::pair<std::string, std::shared_ptr<const SavedValue>>>;
    using Texts = std::vector<std::pair<std::string, std::string>>;

    /// The costly part is done by a thread of its own, in the order of these calls.
    void SaveChanges() {
        workingThreadExecuter->Run([this, changes = TakeChanges()] { return Encrypt(changes); },
                                   [this](const Texts& texts) { Store(texts); });
    }
    bool EmergencySave() override {
        SaveChanges();
        // Encrypting has to be over and Store has to have run before the preferences are saved, or
        // the newest changes would miss it.
        workingThreadExecuter->Finish();
        workingThreadExecuter->Poll();
        return preferences->Save();
    }

    Values TakeChanges() {
        // Comes before the loop below: ListKeys marks the list as changed, so it goes out in the
        // same batch as the new keys.
        if (cache.Count() != listedKeys) ListKeys();
        Values changes;
        // Removals lead, so that a key that was forgotten and then saved again before this call
        // ends with its new text.
        for (std::string& entry : std::exchange(forgottenEntries, {})) changes.emplace_back(std::move(entry), nullptr);
        for (auto& [key, entry] : cache) {
            if (entry.state != Entry::Changed) continue;
            // Set when the value is handed over, not when it is on the disk. A later Save makes it
            // Changed again, for the next batch.
            entry.state = Entry::Saved;
            changes.emplace_back(EntryOf(key), entry.value);
        }
        return changes;
    }
    void ListKeys() {
        const std::string& listKey = serializationKeyBuilder->GetSerializationPostfix();
        std::vector<std::string> keys;
        for (const auto& [key, entry] : cache) {
            if (key != listKey) keys.push_back(key);
        }
        SaveValue(listKey, keys);
        listedKeys = cache.Count();
    }
    Texts Encrypt(const Values& changes) const {
        Texts texts;
        for (const auto& [name, value] : changes) {
            // An empty text tells Store to remove the entry.
            texts.emplace_back(name, value ? cryptoManager->Encrypt(value->Text()) : "");
        }
        return texts;
    }
    void Store(const Texts& texts) {
        for (const auto& [name, text] : texts) {
            text.empty() ? preferences->Remove(name) : preferences->SetText(name, text);
        }
        preferences->Flush();
    }

    void ReadEntry(const std::string& key) {
        // The entry exists from here on even if nothing can be read, so its key stays in the list,
        // and Load answers false until something is saved.
        Entry& entry = cache[key];
        entry.state = Entry::FromDisk;
        const std::string text = preferences->GetText(EntryOf(key));
        if (text.empty()) return;
        try {
            entry.value = std::make_shared<const SavedValue>(cryptoManager->Decrypt(text));
        } catch (const std::runtime_error& error) {
            KeepAside(*preferences, EntryOf(key), error.what());
        }
    }
    std::vector<std::string> KeysOfEntries() const {
        // Relies on BuildKey putting the key last: what follows the prefix is taken as the key.
        const std::string prefix = EntryOf("");
        std::vector<std::string> keys;
        for (const std::string& name : preferences->Names()) {
            if (name.starts_with(prefix) && !IsKeptAside(name) && !preferences->GetText(name).empty())
                keys.push_back(name.substr(prefix.size()));
        }
        return keys;
    }

    void ApplyRenames() {
        // The number of containers that were applied already; a missing or negative one counts as
        // 0. With 1 saved and three containers, those at index 1 and 2 are applied and 3 is saved.
        // A number above the target applies none and is lowered to it.
        const int current = std::max(LoadValue<int>(PrefsVersion).value_or(0), 0);
        const int target = static_cast<int>(versionContainers.size());
        if (current == target) return;
        for (int i = current; i < target; ++i) {
            for (const PrefChange& change : versionContainers[i].Changes) Rename(change);
            for (const PrefStringArrayChange& change : versionContainers[i].ArrayChanges) RenameTexts(change);
        }
        SaveValue(PrefsVersion, target);
    }
    /// The value keeps its old name, too.
    void Rename(const PrefChange& change) {
        const Entry* const entry = cache.Find(change.OldPrefName);
        if (!entry || !entry->value) return;
        // The encrypted text is copied as it is. The copied entry keeps the state FromDisk, so
        // KeepAside must find its text under the new name as well.
        preferences->SetText(EntryOf(change.NewPrefName), preferences->GetText(EntryOf(change.OldPrefName)));
        cache[change.NewPrefName] = *entry;
    }
    void RenameTexts(const PrefStringArrayChange& array) {
        auto texts = LoadValue<std::vector<std::string>>(array.ArrayPrefName);
        if (!texts) return;
        for (std::string& text : *texts) {
            // The loop goes on after a match, so the order of the changes counts: with a to b and
            // then b to c, a text a ends as c.
            for (const PrefChange& change : array.Changes) {
                if (text == change.OldPrefName) text = change.NewPrefName;
            }
        }
        SaveValue(array.ArrayPrefName, *texts);
    }

    std::string EntryOf(const std::string& key) const { return serializationKeyBuilder->BuildKey(key); }
};

}  // namespace Vontra::Zan::Global::Preferences
