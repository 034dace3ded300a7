#pragma once

#include "engine/interface/Label.h"
#include "engine/scene/ItemList.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// A player's rank and points after a ranked game, and the points that he has gained.
struct RankingChange {
  std::string Name = {};
  int32_t Rank = 0;
  int32_t Points = 0;
  int32_t PointsGained = 0;
};

class RankingChangeRow : public engine::Component {
public:
  engine::Ref<engine::Label> RankLabel;
  engine::Ref<engine::Label> NameLabel;
  engine::Ref<engine::Label> PointsLabel;
  engine::Ref<engine::Label> GainLabel;

  void Setup(const RankingChange& change);
};

/// Shows the new ranks after a ranked game, or after a player has left it, and asks how the user wants to go on.
class PopUpWithRankingChanges_core : public PopUpWindow {
public:
  static constexpr std::string_view TemplateName = "PopUp With Ranked Changes";
  static PopUpWithRankingChanges_core& Instance() { return instance<PopUpWithRankingChanges_core>(TemplateName); }
  static bool IsAnyInstanceLive() { return live<PopUpWithRankingChanges_core>() != nullptr; }

  engine::ItemList<RankingChangeRow> Rows;
  engine::Ref<engine::Button> AbandonButton;
  engine::Ref<engine::Button> MainMenuButton;

  enum class ContinuationOption : int32_t { Invalid, Continue, Abandon, GoToMainMenu };
  using OnContinuationOptionChosen = std::function<void(ContinuationOption option)>;
  /// Shows the changes. If `gameGoesOn` is true, the user can abandon the game; otherwise he can go to the main menu.
  /// `onChosen` gets his choice.
  void Show(const std::vector<RankingChange>& changes, bool gameGoesOn, OnContinuationOptionChosen onChosen);

  void OnConfirmButtonClicked() override { choose(ContinuationOption::Continue); }
  /// Lets the user continue if he presses the key that closes pop-ups, so that he doesn't leave the game by accident.
  void OnCancelButtonClicked() override { choose(ContinuationOption::Continue); }

protected:
  void OnCreated() override;

private:
  void choose(ContinuationOption option);

  OnContinuationOptionChosen continuationHandler;
};

void BuildRankingChanges(engine::Node& node);

}  // namespace game
