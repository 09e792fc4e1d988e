/*
 * Checks UpperCase for Latin, accented and Cyrillic letters, for Turkish, where the flag turns i
 * into İ, and for scripts without capitals, which stay unchanged.
 */
#include <doctest/doctest.h>

#include "core/extensions/UpperCase.h"

using namespace Vontra;

TEST_CASE("the languages of the game have their capitals") {
    CHECK(UpperCase("Pistols, 9 mm") == "PISTOLS, 9 MM");
    CHECK(UpperCase("Geländewagen, à côté") == "GELÄNDEWAGEN, À CÔTÉ");
    CHECK(UpperCase("Пистолеты-пулемёты") == "ПИСТОЛЕТЫ-ПУЛЕМЁТЫ");
    CHECK(UpperCase("Hafif makineli, pompalı, ağır", true) == "HAFİF MAKİNELİ, POMPALI, AĞIR");
    CHECK(UpperCase("ピストル, বন্দুক") == "ピストル, বন্দুক");
}
