#pragma once

#include <cstdint>

namespace game {

enum class Language : int32_t;

/// The first of the languages that the user has chosen for his system and that this program has; otherwise English.
Language SystemLanguage();

}  // namespace game
