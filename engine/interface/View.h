#pragma once

#include "engine/graphics/View.h"
