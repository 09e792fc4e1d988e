#include "engine/ui/layout/Rows.h"

namespace engine {

DEFINE_COMPONENT(Rows)

Object& Rows::TakeRow(int index) {
    if (index == static_cast<int>(rows.size())) rows.emplace_back(&row.Copy(Owner()));
    rows[index]->SetActive(true);
    return *rows[index];
}

void Rows::HideFrom(int count) {
    for (size_t i = count; i < rows.size(); ++i) rows[i]->SetActive(false);
}

}  // namespace engine
