#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/ParticleView.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/windows/IFinalWindows.h"
#include "game/rules/cards/ScoredSide.h"

namespace engine {
class Button;
}

namespace game {

class ScoreColumn;

/// Celebrates the end of the game: the gods come one after the other and add their points to the columns of the
/// players; then the winner gets his wreath. The first click skips the animation, the next one opens the final scoring.
class FinalScreenViewController : public IFinalScreenViewController {
public:
  engine::Ref<engine::Button> Background;
  /// The texts above the columns.
  engine::Ref<engine::Node> Words;
  /// The picture and the texts about the god whose points are being added, and about his rule. After the animation,
  /// they are about the winner, and about what has decided a tie.
  engine::Ref<engine::PictureView> God;
  engine::Ref<engine::Label> Headline;
  engine::Ref<engine::Label> Explanation;
  /// The gods from whom the winner got more or fewer points than the viewing player, with the differences. If the
  /// viewing player has won, he is compared with the player in second place.
  engine::Ref<engine::Node> Reasons;
  /// The row of columns, which stands on the terrace.
  engine::Ref<engine::Node> Podium;
  engine::Ref<engine::Node> Terrace;
  /// Falling leaves for the victory of a player at this device.
  engine::Ref<engine::ParticleView> Leaves;
  engine::Ref<engine::Label> ClickHint;

  void Open(bool animating) override;
  /// Scales the columns, the terrace and the texts to the size of the screen.
  void FitPodium();
  bool HasNamedWinner() const { return hasNamedWinner; }

protected:
  void OnCreated() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  void build();
  engine::Routine celebrate();
  void announce(ScoringType source);
  void finish();
  void showVerdict(const std::vector<ScoredSide>& ranking);
  void showReasons(const ScoredSide& winner, const ScoredSide& other);

  engine::RoutineHandle celebration;
  std::vector<ScoringType> sources;
  std::vector<engine::Ref<ScoreColumn>> columns;
  float podiumWidth = 0;
  bool hasNamedWinner = false;
};

void AddFinalScreen(engine::Node& parent);

}  // namespace game
