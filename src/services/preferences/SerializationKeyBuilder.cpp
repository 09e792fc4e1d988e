#include "core/Manager.h"
#include "services/preferences/ISerializationKeyBuilder.h"

namespace Vontra::Zan::Global::Preferences {

class SerializationKeyBuilder final : public Component, public virtual ISerializationKeyBuilder {
    COMPONENT()

    std::string FIELD(Prefix);
    std::string FIELD(Postfix);  // never a key of its own

    const std::string& GetSerializationPostfix() const override { return Postfix; }
    std::string BuildKey(const std::string& key) const override { return Prefix + key; }
};

}  // namespace Vontra::Zan::Global::Preferences
