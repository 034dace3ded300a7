#pragma once

#include <vector>

#include "game/gameplay/goods/GoodToggle.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// More goods come than the storehouse has room for: the player chooses among the single pieces, and the storehouse
/// shows what it would hold. Whoever opens it says for whom, and how many fit.
class NotEnoughSpaceViewController : public ViewController {
public:
  int32_t PlayerId = 0;
  /// How many more may be chosen.
  int32_t ToSelectLeft = 0;

  engine::Event<void(GoodType good, int32_t index, bool selected)> GoodButtonClicked;

  // Its parts.
  engine::Ref<engine::Node> Goods;
  engine::Ref<TextWithIcon> LowerText;

  /// Stays closed where the player gains no goods.
  void Open(bool animating) override;
  void Refresh() override;

private:
  void addToggle(GoodType good, size_t count);
  void onToggled(size_t index, bool on);
  void showStorehouse() const;

  std::vector<engine::Ref<GoodToggle>> toggles;
};

void AddNotEnoughSpaceWindow(engine::Node& screen);

}  // namespace game
