#pragma once

#include <cstddef>

/// How many times this program has allocated memory so far.
size_t CountAllocations();
