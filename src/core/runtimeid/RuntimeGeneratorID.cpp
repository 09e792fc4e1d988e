/*
 * Hands out ids by raising the last one by one, so that none repeats before End is reached.
 */
#include <stdexcept>

#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"

namespace Vontra::Zan::Mission::RuntimeID {

class RuntimeGeneratorID final : public Component, public virtual IRuntimeGeneratorID {
    COMPONENT()

    static constexpr int End = 2147483646;

    int FIELD(Id);  // the last one

    int GetUniqueID() override {
        // The throw below leaves Id at End, so the call after it starts over from 0.
        if (Id == End) Id = -1;
        if (++Id == End) throw std::runtime_error("ATTENTION! Read max id value!");
        return Id;
    }
};

}  // namespace Vontra::Zan::Mission::RuntimeID
