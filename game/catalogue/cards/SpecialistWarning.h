#pragma once

#include <string>

#include "game/rules/model/CardTypes.h"

namespace game {

/// What a player reads before he plays a specialist who would bring nothing.
struct SpecialistWarning {
  std::string Title, Text;
};

/// In the user's language; empty for a personality that is no specialist.
SpecialistWarning GetTitleAndTextByProduction(PersonalityType personality);

}  // namespace game
