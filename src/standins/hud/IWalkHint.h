/*
 * Adds to IView just a type, by which StreetControls asks for its hint.
 */
#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::StandIns {

class IWalkHint : public virtual IView {};

}  // namespace Vontra::StandIns
