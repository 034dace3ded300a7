#pragma once

#include <array>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/learning/tutorial/TutorialSteps.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Always at the right: the board shows what he speaks of in the room that is left.
enum class WindowPosition : int32_t {
  /// With the button to go on, so that it is always found in the same place.
  BottomRight,
  /// Away from the hand, from the button that confirms, and from what tells of an opponent's move.
  TopRight,
  /// Over the hand, so that an open window and the player's goods can be read.
  LowerEdge
};

/// The guide and what he says.
class TutorialPanelWindow : public engine::Element {
public:
  // Its parts.
  /// What the text leaves free for it.
  engine::Ref<engine::Node> Board;
  /// Where it stands: on the right, or over the cards.
  engine::Ref<engine::Node> Side, Hand;
  engine::Ref<engine::PictureView> Picture;
  engine::Ref<engine::Node> Column, Buttons;
  engine::Ref<TextWithIcon_Core> Title;
  std::array<engine::Ref<TextWithIcon_Core>, 4> Paragraphs;
  engine::Ref<TextWithIcon_Core> Warning;
  engine::Ref<CustomInteractabilityButton_core> Previous, Next;

  /// From 1, or the one for the other player's turn.
  void ShowPages(int first, int last, bool hasNext, bool hasPrevious);
  /// Below the others.
  void AddParagraph(std::string_view text);
  /// The player has to take something back.
  void SetWarningVisible(bool visible) { Warning->GetNode().SetActive(visible); }
  void MoveWindow(WindowPosition position);
  /// The player has pressed something else: this is where he goes on.
  void Remind();

private:
  void pulse(engine::Node& node, float size);
};

TutorialPanelWindow& AddTutorialPanel(engine::Node& screen);
/// The guide himself.
void AddGuide(engine::Node& parent, float scale);

}  // namespace game
