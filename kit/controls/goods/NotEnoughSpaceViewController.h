#pragma once

#include <vector>

#include "game/gameplay/goods/GoodToggle.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window for gained goods that don't all fit into the storehouse. The player chooses which of them he keeps, and
/// the storehouse shows the result. Set PlayerId and ToSelectLeft before opening the window.
class NotEnoughSpaceViewController : public ViewController {
public:
  int32_t PlayerId = 0;
  /// How many more pieces the player may choose.
  int32_t ToSelectLeft = 0;

  engine::Event<void(GoodType good, int32_t index, bool selected)> GoodButtonClicked;

  // The parts of the window.
  engine::Ref<engine::Node> Goods;
  engine::Ref<TextWithIcon> LowerText;

  /// Opens the window, unless the player gains no goods.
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
