#pragma once

#include <cstdint>

namespace game {

enum class Language : int32_t;

/// The first of the system's preferred languages that this program supports, or else English.
Language SystemLanguage();

}  // namespace game
