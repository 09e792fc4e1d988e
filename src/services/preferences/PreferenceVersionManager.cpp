/*
 * Brings the saved values to their present form at the start, before PreferenceManager reads them.
 * Version 1 has them encrypted, version 2 has the counts of BoughtItems under the mask, and
 * version 3 has PlayerExperience under it, too; a saved game goes through the steps that it lacks,
 * in this order. Before that, key and mask are checked against what is saved, and a mismatch
 * throws while nothing has been written. Change carries out a step for one entry and sets aside
 * what fails.
 */
#include "core/Manager.h"
#include "core/collections/OrderedMapIo.h"
#include "core/container/Exceptions.h"
#include "core/numbers/AddCapped.h"
#include "core/numbers/Protected.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/platform/preferences/Preferences.h"
#include "services/cryptography/ICryptographyManager.h"
#include "services/preferences/IPreferenceVersionManager.h"
#include "services/preferences/ISerializationKeyBuilder.h"
#include "services/preferences/KeepAside.h"
#include "services/preferences/SavedValue.h"
#include "services/secrets/Secrets.h"

namespace Vontra::Zan::Global::Preferences {

class PreferenceVersionManager final : public Component,
                                       public virtual IPreferenceVersionManager,
                                       public virtual IPostResolved {
    COMPONENT()

    static constexpr int Version = 3;
    static constexpr int MaskCheckNumber = 20300501;

    Inject<ICryptographyManager> cryptographyManager;
    Inject<ISerializationKeyBuilder> serializationKeyBuilder;
    Inject<engine::Preferences> preferences;

    XorKey mask;  // of what the player owns and has reached

    void PostResolved() override {
        // The check of the mask and both masking steps use it, so it is read first.
        mask = XorKey(Secrets::Secrets::Read(GetWorld().GetFiles()).storageMask);
        const int oldVersion = preferences->GetInt(EntryOf(VersionKey));
        // Below version 1 the texts aren't encrypted yet, so they can't tell whether the key is
        // right.
        if (oldVersion >= 1) RefuseWrongKey();
        RefuseWrongMask();
        // Must precede the masking, which decrypts what it reads. From version 1, for example,
        // this step is skipped and the two below run.
        if (oldVersion < 1) EncryptAll();
        if (oldVersion < 2) Change(EntryOf("BoughtItems"), &PreferenceVersionManager::MaskCounts);
        if (oldVersion < 3) Change(EntryOf("PlayerExperience"), &PreferenceVersionManager::MaskExperience);
        // Gives the next start something to compare its mask with, even if the entry was empty
        // until now.
        preferences->SetText(EntryOf(MaskCheckKey), MaskCheck());
        preferences->SetInt(EntryOf(VersionKey), Version);
        preferences->Flush();  // all of it reaches the disk together, or nothing
    }
    std::string EntryOf(const std::string& key) const { return serializationKeyBuilder->BuildKey(key); }

    // With other secrets the player would begin anew, or own nonsense. The saved game stays as it is then.

    void RefuseWrongKey() const {
        bool hasValues = false;
        for (const std::string& entry : preferences->Names()) {
            const std::string text = preferences->GetText(entry);
            if (text.empty() || !entry.starts_with(EntryOf("")) || IsKeptAside(entry)) continue;
            // One entry that opens is enough to accept the key, as others may merely be damaged.
            // The start is refused when there are values and none of them opens.
            if (Opens(text)) return;
            hasValues = true;
        }
        if (hasValues) Refuse("the saved game was encrypted with another saveKey than that of secrets.json5");
    }
    bool Opens(const std::string& text) const {
        try {
            // Decrypting alone is not enough: the result must also parse as a saved value with its
            // type.
            SavedValue{cryptographyManager->Decrypt(text)};
            return true;
        } catch (const std::runtime_error&) {
            return false;
        }
    }
    void RefuseWrongMask() const {
        const std::string saved = preferences->GetText(EntryOf(MaskCheckKey));
        // Without a saved check there is nothing to compare. The encrypted texts are compared, so
        // masking and encrypting the same number must give the same text each time.
        if (saved.empty() || saved == MaskCheck()) return;
        Refuse("the saved game was masked with another storageMask than that of secrets.json5");
    }
    [[noreturn]] static void Refuse(const std::string& reason) {
        LogError(reason);
        throw PlayersMatter(
            "Your saved game comes from another copy of Zan, and this one can't open it.\n\n"
            "Nothing of it was changed. Play on with the copy that you had before.");
    }
    std::string MaskCheck() const {
        const ProtectedInt masked(MaskCheckNumber, mask);
        return cryptographyManager->Encrypt(SavedValue(SavedTypeOf<ProtectedInt>(), &masked).Text());
    }

    using Conversion = std::string (PreferenceVersionManager::*)(const std::string& entry, const std::string& text);

    /// What can't be read is set aside, and the player goes on without it.
    void Change(const std::string& entry, Conversion conversion) {
        const std::string text = preferences->GetText(entry);
        if (text.empty()) return;
        try {
            // When the conversion throws, SetText hasn't run yet, so KeepAside still finds the old
            // text in the entry.
            preferences->SetText(entry, cryptographyManager->Encrypt((this->*conversion)(entry, text)));
        } catch (const std::runtime_error& error) {
            KeepAside(*preferences, entry, error.what());
            preferences->Remove(entry);
        }
    }

    void EncryptAll() {
        for (const std::string& entry : preferences->Names()) {
            const bool isSavedValue = entry.starts_with(EntryOf("")) && !IsKeptAside(entry);
            if (isSavedValue) Change(entry, &PreferenceVersionManager::Check);
        }
    }
    // Hands the text back unchanged for Change to encrypt. It is parsed just to throw for what is
    // no saved value, which is then set aside.
    std::string Check(const std::string&, const std::string& text) {
        SavedValue{text};
        return text;
    }

    std::string MaskCounts(const std::string& entry, const std::string& text) {
        const SavedValue counts(cryptographyManager->Decrypt(text));
        if (!counts.content.AsMap()) throw DataError("no table of counts");
        OrderedMap<std::string, ProtectedInt> masked;
        for (const auto& [itemID, count] : *counts.content.AsMap()) {
            if (const int64_t* const number = count.AsInt()) {
                // The saved number is an int64_t and ProtectedInt holds an int, so it passes
                // through AddCapped first.
                masked.Add(itemID, ProtectedInt(AddCapped(0, *number), mask));
            } else {
                // This count alone is left out of the new table. The entry still holds the old
                // text here, and further bad counts find it kept already.
                KeepAside(*preferences, entry, "no number of " + itemID);
            }
        }
        return SavedValue(SavedTypeOf<OrderedMap<std::string, ProtectedInt>>(), &masked).Text();
    }

    std::string MaskExperience(const std::string&, const std::string& text) {
        float experience = 0;
        // A number of another simple type, or a text such as 12.5, is converted. What yields no
        // number throws, and Change sets it aside.
        SavedValue(cryptographyManager->Decrypt(text)).Read(SavedTypeOf<float>(), &experience);
        const ProtectedFloat masked(experience, mask);
        return SavedValue(SavedTypeOf<ProtectedFloat>(), &masked).Text();
    }
};

}  // namespace Vontra::Zan::Global::Preferences
