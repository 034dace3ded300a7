#pragma once

#include "engine/graphics/Screen.h"
