#pragma once

#include <filesystem>
#include <vector>

#include "tools/pictures/Drawing.h"

/// The pictures by which players choose a map, drawn from the boards.
std::vector<Drawing> DrawMaps(const std::filesystem::path& boards);
