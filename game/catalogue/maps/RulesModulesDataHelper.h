#pragma once

#include <cstdint>
#include <vector>

#include "game/foundation/RulesDataContainer.h"

namespace game {

enum class Modules : int32_t;
enum class TolvarineDLC : int32_t;

/// The rule modules that each content pack brings, in the order in which players see them, and what they mean for the
/// rules of a game.
class RulesModulesDataHelper {
public:
  static std::vector<Modules> GetModulesForDlc(TolvarineDLC name);
  /// All that a game can have. The fish market stands there as its two kinds.
  static const std::vector<Modules>& GetAllModules();

  static bool IsEnabled(const RulesDataContainer& rules, Modules module);
  /// The fish market has to be named as one of its kinds; disabling one disables both.
  static void SetEnabled(RulesDataContainer& rules, Modules module, bool enabled);
};

}  // namespace game
