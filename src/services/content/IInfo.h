#pragma once

#include "core/Names.h"
#include "engine/data/Class.h"

namespace Vontra::Zan::Global::Content {

/// A piece of content, named by its key: "Weapon/Pistol/Pistol1". Files below data/content say what it is; while the
/// game runs it never changes.
class IInfo : public Described {
public:
    const std::string& GetName() const { return name; }
    /// The name of a drawing; empty when there is none.
    virtual std::string GetIcon() const { return {}; }

private:
    friend class ContentReader;
    std::string name;
};

}  // namespace Vontra::Zan::Global::Content

namespace Vontra {
using namespace Zan::Global::Content;
}
