#pragma once

#include <array>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Where the text of the tutorial stands. On wide screens this is always the middle of the upper edge.
enum class WindowPosition : int32_t { Default, Top, TopLeft, TopRight, BottomLeft, BottomRight };

/// The panel with the text of the tutorial and the picture of the guide.
class TutorialPanelWindow : public engine::Element {
public:
  // The parts of the panel, which its builder sets.
  /// The area that the text leaves free for the board. It follows the height of the text.
  engine::Ref<engine::Node> Board;
  /// The parents of the panel: the area between the bars at the upper edge, or that of the windows below it if the
  /// first one is too narrow.
  engine::Ref<engine::Node> Upper, Windows;
  /// The area of the player's cards.
  engine::Ref<engine::Node> Hand;
  engine::Ref<engine::PictureView> Picture;
  engine::Ref<TextWithIcon_Core> Title;
  std::array<engine::Ref<TextWithIcon_Core>, 4> Paragraphs;
  /// Says why the last press had no use.
  engine::Ref<TextWithIcon_Core> Reason;
  engine::Ref<TextWithIcon_Core> Warning;
  engine::Ref<CustomInteractabilityButton_core> Previous, Next;
  engine::Ref<engine::ElementGroup> PreviousGroup, NextGroup;
  /// Rays that turn around the button for the next page while it can be used.
  engine::Ref<engine::PictureView> Rays;
  /// The picture of the Praefectus Magnus, which is hidden except for its flight.
  engine::Ref<engine::PictureView> PMImage;

  /// Shows a page of the text, counted from 1. Page 0 is the one for the opponent's turn.
  void ShowPage(int page);
  /// Buttons without a use are faded.
  void SetNextButtonActivity(bool active);
  void SetPrevButtonActivity(bool active);
  /// Shows below the text why the last press had no use, or nothing if `reason` is empty.
  void SetReason(const std::string& reason);
  /// Draws the player's attention to what he has to do.
  void Pulse();
  /// Shows or hides the warning that the player has to take something back.
  void SetWarningVisible(bool visible) { Warning->GetNode().SetActive(visible); }
  void MoveWindow(WindowPosition position);
  /// Takes the same place on a screen that has changed.
  void AdjustPlace() { MoveWindow(place); }
  /// Lets the picture of the Praefectus Magnus appear below the text, and then fly to a point of the screen and fade.
  void AnimatePMImage(const glm::vec3& target);

protected:
  void OnRectangleChanged() override;

private:
  void addParagraph(std::string_view text);
  void freeBoard();

  WindowPosition place = WindowPosition::Default;
};

TutorialPanelWindow& AddTutorialPanel(engine::Node& screen);
/// Adds the picture of the guide.
engine::PictureView& AddGuide(engine::Node& parent, float scale);

}  // namespace game
