#include <doctest/doctest.h>

#include "services/storage/IStorageManager.h"
#include "tests/MenuVisit.h"
#include "tests/engine/platform/TestFolder.h"

using namespace Vontra;

TEST_CASE("what the player buys is his after a restart") {
    const TestFolder saves;
    VisitMenu(saves.path, [](BindoraContext& game) {
        auto& storage = game.GetBean<IStorageManager>();
        storage.SetItemCount(Currencies::Money, 1734);
        storage.SetItemCount("Item/SmallMedkit", 3, Saving::AtOnce);
    });
    VisitMenu(saves.path, [](BindoraContext& game) {
        const auto& storage = game.GetBean<IStorageManager>();
        CHECK(storage.Money() == 1734);
        CHECK(storage.GetItemCount("Item/SmallMedkit") == 3);
    });
}
