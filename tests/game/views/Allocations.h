#pragma once

#include <cstddef>

/// How often this program has asked for memory.
size_t CountAllocations();
