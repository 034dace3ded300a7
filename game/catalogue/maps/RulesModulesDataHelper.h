#pragma once

#include <cstdint>
#include <vector>

#include "game/foundation/RulesDataContainer.h"

namespace game {

enum class Modules : int32_t;
enum class TolvarineDLC : int32_t;

/// The rule modules of each content pack, in the order of the menus, and their effect on RulesDataContainer.
class RulesModulesDataHelper {
public:
  static std::vector<Modules> GetModulesForDlc(TolvarineDLC name);
  /// All modules. The fish market is listed as two modules: the one by the sea and the one in the mountains.
  static const std::vector<Modules>& GetAllModules();

  static bool IsEnabled(const RulesDataContainer& rules, Modules module);
  /// Switches a module on or off. The fish market has to be given as the one by the sea or the one in the mountains.
  /// Disabling either of the two leaves the game without a fish market.
  static void SetEnabled(RulesDataContainer& rules, Modules module, bool enabled);
};

}  // namespace game
