#pragma once

// What the file of a screen begins with; its neighbours' interfaces follow.

#include "engine/ui/Handler.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "services/panelmanager/BaseView.h"
#include "services/panelmanager/IReturnablePanel.h"
