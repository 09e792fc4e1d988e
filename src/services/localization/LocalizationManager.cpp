#include <algorithm>

#include "core/Manager.h"
#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/objects/World.h"
#include "services/localization/ILocalizationManager.h"
#include "services/localization/LocalizationFile.h"
#include "services/localization/SystemLanguage.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::Localization {

namespace {

/// As those who speak them write them. A mark keeps the end of the Urdu one at its place.
const OrderedMap<LanguageType, std::string> languageNames{
    {LanguageType::En, "English"},       {LanguageType::Bn, "বাংলা"},      {LanguageType::Es, "Español"},
    {LanguageType::It, "Italiano"},      {LanguageType::Zh, "漢語"},       {LanguageType::Ko, "우리말"},
    {LanguageType::Ms, "Bahasa Melayu"}, {LanguageType::De, "Deutsch"},    {LanguageType::Nl, "Nederlands"},
    {LanguageType::Pt, "Português"},     {LanguageType::Ru, "Русский"},    {LanguageType::Tr, "Türkçe"},
    {LanguageType::Fr, "Français"},      {LanguageType::Ur, "اردو\u200e"}, {LanguageType::Ja, "日本語"},
};

}  // namespace

class LocalizationManager final : public Component, public virtual ILocalizationManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* LanguageKey = "LocalizationCurrentLanguage";

    Inject<IPreferenceManager> preferenceManager;

    Translations translations;
    std::vector<std::string> missingKeys;  // that were asked for and have no text
    LanguageType currentLanguage = LanguageType::None;

    void PostResolved() override {
        const LanguageType language = preferenceManager->LoadValue(LanguageKey, SystemLanguage(GetWorld()));
        try {
            ChangeLanguage(language);
        } catch (const DataError& error) {
            LogError(error.what());
            ChangeLanguage(LanguageType::En);
        }
    }

    void ChangeLanguage(LanguageType newLanguage) override {
        if (newLanguage == currentLanguage) return;
        translations = ReadLocalizationFile(GetWorld().GetFiles(), newLanguage);
        currentLanguage = newLanguage;
        RaiseEvent<LanguageChangedEvent>({});
        preferenceManager->SaveValue(LanguageKey, newLanguage);
    }
    LanguageType GetCurrentLanguageType() const override { return currentLanguage; }

    std::string Translate(const std::string& text) override {
        std::string translated;
        for (size_t start = 0; start < text.size();) {
            const size_t end = std::min(text.find('~', start), text.size());
            const std::string piece = text.substr(start, end - start);
            const bool isBlank = piece.find_first_not_of(' ') == std::string::npos;
            translated += isBlank ? piece : TranslateKey(piece);
            start = end + 1;
        }
        return translated;
    }
    std::string TranslateKey(const std::string& key) {
        if (const std::string* found = translations.Find(key)) return *found;
        if (std::find(missingKeys.begin(), missingKeys.end(), key) == missingKeys.end()) {
            missingKeys.push_back(key);
            LogWarning("no text for \"" + key + "\" in " + LocalizationFilePath(currentLanguage));
        }
        return "";
    }

    std::vector<LanguageType> GetAvaibleLanguages() const override {
        std::vector<LanguageType> languages;
        for (const EnumNames::Member& member : NamesOf(LanguageType()).Members()) {
            const auto language = static_cast<LanguageType>(member.value);
            if (GetWorld().GetFiles().Has(LocalizationFilePath(language))) languages.push_back(language);
        }
        return languages;
    }

    std::string GetLanguageName(LanguageType language) const override {
        if (const std::string* name = languageNames.Find(language)) return *name;
        throw std::logic_error("Not found language name for type: '" + ToText(language) + "'.");
    }
};

}  // namespace Vontra::Zan::Global::Localization
