#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/ParticleView.h"
#include "game/gameplay/controller/windows/IFinalWindows.h"
#include "game/rules/cards/ScoredSide.h"

namespace engine {
class Button;
}

namespace game {

class GameplayHelper;
class LaurelsAndCounterViewController;

/// Celebrates the end of the game: first the points of the viewing player are counted, then the podium appears. The
/// first click skips the counting, the next one opens the final scoring.
class FinalScreenViewController : public IFinalScreenViewController {
public:
  engine::Ref<engine::Button> Background;
  engine::Ref<LaurelsAndCounterViewController> Laurels;
  /// The painting with the podium before it, which hides the game.
  engine::Ref<engine::ElementGroup> Stage;
  /// The row of banners, which stands on the terrace.
  engine::Ref<engine::Node> Podium;
  engine::Ref<engine::Node> Terrace;
  /// Falling leaves for the victory of a player at this device.
  engine::Ref<engine::ParticleView> Leaves;
  engine::Ref<engine::Label> ClickHint;

  void Open(bool animating) override;
  /// Scales the podium and the terrace to the size of the screen.
  void FitPodium();
  bool HasNamedWinner() const { return hasNamedWinner; }

protected:
  void OnCreated() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  engine::Routine celebrate();
  void showPodium();

  engine::RoutineHandle celebration;
  float podiumWidth = 0;
  /// The size of the podium, which grows slowly, as a part of its final size.
  float zoom = 1;
  bool hasNamedWinner = false;
};

/// The players or teams on the podium, the best first. People who share a device see everybody. Whoever plays alone
/// against others sees the first three places, or only himself if he isn't among them.
std::vector<ScoredSide> SidesOnPodium(const GameplayHelper& helper);

void AddFinalScreen(engine::Node& parent);

}  // namespace game
