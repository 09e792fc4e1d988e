/*
 * Keeps the throw out of the templates, so that Protected.h itself needn't include Value.h.
 */
#include "core/numbers/Protected.h"

#include "engine/data/Value.h"

namespace Vontra::Zan::Common::ProtectedValue {

void ThrowUnreadableNumber() { throw DataError("a protected number can't be read"); }

}  // namespace Vontra::Zan::Common::ProtectedValue
