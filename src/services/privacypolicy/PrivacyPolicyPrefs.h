#pragma once

#include "core/Names.h"
#include "engine/platform/preferences/Preferences.h"

namespace Vontra::Zan::Common::PrivacyPolicy {

/// What is known of the player's rights before there are any managers: flags in the platform's plain preferences.
namespace PrivacyPolicyKeysContainer {
inline constexpr const char* PrivacyPolicyAcceptedKey = "PrivacyPolicyAcceptedKey";
inline constexpr const char* EuropeanUserKey = "EuropeanUserKey";  ///< there is a consent form for him
}  // namespace PrivacyPolicyKeysContainer

struct PrivacyPolicyPrefs {
    static bool GetBool(const Preferences& preferences, const std::string& key) { return preferences.GetInt(key) == 1; }
    static void SetBool(Preferences& preferences, const std::string& key, bool state) {
        preferences.SetInt(key, state);
        preferences.Save();
    }
};

}  // namespace Vontra::Zan::Common::PrivacyPolicy
