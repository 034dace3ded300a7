#pragma once

#include <vector>

#include "game/rules/model/Enumerations.h"

namespace game {

/// The rule modules that each content pack brings, in the order in which players see them.
class RulesModulesDataHelper {
public:
  static std::vector<Modules> GetModulesForDlc(TolvarineDLC name);
};

}  // namespace game
