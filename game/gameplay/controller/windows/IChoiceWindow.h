#pragma once

#include <cstdint>
#include <vector>

#include "game/rules/model/Entity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// What a player has chosen and not yet confirmed.
struct UnconfirmedChoice {
  /// The chosen cities, lines, provinces, cards or forum tiles.
  std::vector<Entity> Things = {};
  /// Everything else, such as the chosen goods.
  std::vector<int32_t> Numbers = {};
};

/// A window in which the player chooses something before he confirms it.
class IChoiceWindow : public ViewController {
public:
  virtual UnconfirmedChoice GetChoice() const = 0;
  /// Chooses the same as in a former window, as far as it is still possible.
  virtual void ChooseAgain(const UnconfirmedChoice& choice) = 0;
};

/// The base of stand-ins for these windows.
template <typename Window>
struct ChoiceWindowStandIn : Window {
  UnconfirmedChoice GetChoice() const override { return {}; }
  void ChooseAgain(const UnconfirmedChoice&) override {}
};

}  // namespace game
