#pragma once

#include <string>

#include "core/collections/OrderedMap.h"
#include "services/localization/LanguageType.h"

namespace engine {
class Files;
}

namespace Vontra::Zan::Global::Localization {

using Translations = OrderedMap<std::string, std::string>;

/// data/localization/DeLocalizationFile.csv: a line "key;text" for each text, "\n" where it goes on in a new line.
std::string LocalizationFilePath(LanguageType language);
/// Throws a DataError when the file is missing, or has a key twice.
Translations ReadLocalizationFile(const Files& files, LanguageType language);

}  // namespace Vontra::Zan::Global::Localization
