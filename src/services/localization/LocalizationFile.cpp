#include "services/localization/LocalizationFile.h"

#include <fstream>

#include "engine/data/Files.h"
#include "engine/data/Value.h"

namespace Vontra::Zan::Global::Localization {

namespace {

/// As it is shown.
std::string Unescape(std::string_view stored) {
    std::string text;
    for (size_t i = 0; i < stored.size(); ++i) {
        if (stored.substr(i, 2) == "\\n") {
            text += '\n';
            ++i;
        } else if (stored[i] != '\r') {
            text += stored[i];
        }
    }
    return text;
}

}  // namespace

std::string LocalizationFilePath(LanguageType language) {
    return "localization/" + ToText(language) + "LocalizationFile.csv";
}

Translations ReadLocalizationFile(const Files& files, LanguageType language) {
    std::ifstream file(files.Find(LocalizationFilePath(language)), std::ios::binary);
    if (!file) throw DataError("Localization file for '" + ToText(language) + "' not find");
    Translations translations;
    int number = 0;
    for (std::string line; std::getline(file, line);) {
        ++number;
        if (line.find_first_not_of(' ') == std::string::npos) continue;
        const size_t end = line.find(';');
        const std::string key = line.substr(0, end);
        std::string_view text = end == std::string::npos ? "" : std::string_view(line).substr(end + 1);
        text = text.substr(0, text.find(';'));
        if (!translations.Add(key, Unescape(text))) {
            throw DataError(LocalizationFilePath(language) + ":" + std::to_string(number) + ": Found duplicate key: '" + key + ".'");
        }
    }
    return translations;
}

}  // namespace Vontra::Zan::Global::Localization
