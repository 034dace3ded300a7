#pragma once

#include "game/gameplay/scoring/tables/ScoringInformationController.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The points of the finished game, source by source. The final scoring comes back when it closes.
class ScoringDetailsController : public ViewController {
public:
  /// The largest width of the window, in units of the canvas.
  static constexpr float MostWidth = 1350;

  engine::Ref<ScoringInformationController> Tables;

  void Open(bool animating) override;
  void Refresh() override;
};

void AddScoringDetails(engine::Node& parent);

}  // namespace game
