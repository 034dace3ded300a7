#pragma once

#include <array>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/learning/tutorial/TutorialSteps.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Where the text of the tutorial stands. Each place leaves room for the part of the board that the text explains.
enum class WindowPosition : int32_t {
  /// The place of texts that the player only reads. The button to go on is therefore always in the same place.
  BottomRight,
  /// The place of texts that ask for an action. The hand, the confirm button and the message on an opponent's move stay
  /// free.
  TopRight,
  /// Over the hand, so that an open window and the player's goods can be read.
  LowerEdge
};

/// The panel with the text of the tutorial and the picture of the guide.
class TutorialPanelWindow : public engine::Element {
public:
  // The parts of the panel, which its builder sets.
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

  /// Shows the pages of the text from `first` to `last`, which are counted from 1. WaitingPage is the page for the
  /// opponent's turn.
  void ShowPages(int first, int last, bool hasNext, bool hasPrevious);
  /// Adds a paragraph below the other paragraphs.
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
