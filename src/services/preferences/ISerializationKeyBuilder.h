#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Preferences {

/// Names the entries in which saved values lie, among others that the machine keeps for the program.
class ISerializationKeyBuilder : public virtual IBean {
public:
    virtual const std::string& GetSerializationPostfix() const = 0;  ///< as a key, it stands for the list of all keys
    virtual std::string BuildKey(const std::string& key) const = 0;
};

}  // namespace Vontra::Zan::Global::Preferences
