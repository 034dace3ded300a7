#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/learning/tutorial/TutorialSteps.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// The guide and what he says. It stands beside what he speaks of.
class TutorialPanelWindow : public engine::Element {
public:
  // Its parts.
  engine::Ref<TextWithIcon_Core> Title;
  engine::Ref<TextWithIcon_Core> Content;
  engine::Ref<engine::PictureView> Picture;
  engine::Ref<TextWithIcon_Core> Warning;
  engine::Ref<CustomInteractabilityButton_core> Previous, Next;

  /// From 1, or the one for the other player's turn.
  void ShowPage(int page, bool hasNext, bool hasPrevious);
  /// To the text of the page.
  void AddLine(std::string_view key);
  /// The player has to take something back.
  void SetWarningVisible(bool visible) { Warning->GetNode().SetActive(visible); }
  void MoveWindow(WindowPosition position);
  /// The player has pressed something else: this is where he goes on.
  void Remind();

private:
  void pulse(engine::Node& node, float size);
};

TutorialPanelWindow& AddTutorialPanel(engine::Node& screen);
/// The guide himself, for a row.
void AddGuide(engine::Node& row, float scale);

}  // namespace game
