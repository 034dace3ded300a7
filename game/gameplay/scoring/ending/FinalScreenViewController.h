#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/ParticleView.h"
#include "game/gameplay/controller/windows/IFinalWindows.h"
#include "game/rules/cards/ScoredSide.h"

namespace engine {
class Button;
}

namespace game {

class LaurelsAndCounter;

/// Celebrates the end of the game: first the viewing player, then the podium. A click leads on.
class FinalScreenViewController : public IFinalScreenViewController {
public:
  engine::Ref<engine::Button> Background;
  engine::Ref<LaurelsAndCounter> Laurels;
  /// With the podium, and what it is to be clicked for.
  engine::Ref<engine::Node> Stage;
  engine::Ref<engine::Node> Podium;
  /// Who has won.
  engine::Ref<engine::Label> Verdict;
  /// For a victory of somebody at this device.
  engine::Ref<engine::ParticleView> Leaves;
  engine::Ref<engine::Label> ClickHint;

  void Open(bool animating) override;
  /// As large as the screen allows.
  void FitPodium();

protected:
  void OnCreated() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  engine::Routine celebrate();
  void showPodium();
  void showVerdict(const ScoredSide& winner, bool isVictory);

  engine::RoutineHandle celebration;
  float podiumWidth = 0;
};

/// Who stands on the podium. Whoever plays alone against others and has not reached it sees only himself.
std::vector<ScoredSide> SidesOnPodium(const GameModel& model);

void AddFinalScreen(engine::Node& parent);

}  // namespace game
