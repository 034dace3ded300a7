#pragma once

#include <array>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/learning/tutorial/TutorialSteps.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Where the text stands. It leaves room for the part of the board that it explains.
enum class WindowPosition : int32_t {
  /// For texts that are to be read, so that the button to go on is always in the same place.
  BottomRight,
  /// For texts that ask for an action. Leaves the hand, the confirm button and the message on an opponent's move free.
  TopRight,
  /// Over the hand, so that an open window and the player's goods can be read.
  LowerEdge
};

/// The panel with the text of the tutorial and the picture of the guide.
class TutorialPanelWindow : public engine::Element {
public:
  // Set by the builder.
  /// The area that the text leaves free for the board.
  engine::Ref<engine::Node> Board;
  /// The parents of the panel: the area on the right, or the one over the hand.
  engine::Ref<engine::Node> Side, Hand;
  engine::Ref<engine::PictureView> Picture;
  engine::Ref<engine::Node> Column, Buttons;
  engine::Ref<TextWithIcon_Core> Title;
  std::array<engine::Ref<TextWithIcon_Core>, 4> Paragraphs;
  engine::Ref<TextWithIcon_Core> Warning;
  engine::Ref<CustomInteractabilityButton_core> Previous, Next;

  /// Shows pages of the text. They are counted from 1; WaitingPage is for the opponent's turn.
  void ShowPages(int first, int last, bool hasNext, bool hasPrevious);
  /// Adds a paragraph below the others.
  void AddParagraph(std::string_view text);
  /// Shows or hides the warning that the player has to take something back.
  void SetWarningVisible(bool visible) { Warning->GetNode().SetActive(visible); }
  void MoveWindow(WindowPosition position);
  /// Lets the button for the next text pulse, or the text itself if there is no such button. Called when the player has
  /// pressed something that isn't allowed now.
  void Remind();

private:
  void pulse(engine::Node& node, float size);
};

TutorialPanelWindow& AddTutorialPanel(engine::Node& screen);
/// Adds the picture of the guide.
void AddGuide(engine::Node& parent, float scale);

}  // namespace game
