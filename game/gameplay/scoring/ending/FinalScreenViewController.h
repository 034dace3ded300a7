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
/// players; then the winner gets his wreath. A click brings the end at once, the next one leads on.
class FinalScreenViewController : public IFinalScreenViewController {
public:
  engine::Ref<engine::Button> Background;
  /// Above the columns.
  engine::Ref<engine::Node> Words;
  /// The god who is there, and how he rewards; or who has won, and why.
  engine::Ref<engine::PictureView> God;
  engine::Ref<engine::Label> Headline;
  engine::Ref<engine::Label> Explanation;
  /// Where the winner was better, and where not.
  engine::Ref<engine::Node> Reasons;
  /// The terrace with the columns.
  engine::Ref<engine::Node> Podium;
  engine::Ref<engine::Node> Terrace;
  /// For a victory of somebody at this device.
  engine::Ref<engine::ParticleView> Leaves;
  engine::Ref<engine::Label> ClickHint;

  void Open(bool animating) override;
  /// As large as the screen allows.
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
