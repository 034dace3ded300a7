/*
 * Builds one row of five buttons and registers it as a view with two samples, one at rest and one
 * with the pointer over the buttons. Each button comes from addButton with the same background and
 * caption, and buildButtons then sets what is special about it.
 */
#include "engine/interface/LineGroup.h"
#include "game/windows/look/Controls.h"
#include "game/windows/samples/Samples.h"
#include "kit/controls/ControlSamples.h"
#include "kit/controls/buttons/ButtonWithEnabledBackground.h"
#include "kit/controls/buttons/ButtonWithHoverImage.h"
#include "kit/controls/buttons/EmptyPlayerSlotButtonWithCustomInteractability.h"

namespace game {

using engine::Node;

namespace {

/// Adds a button with a background and a text. The button lacks the parts by which the game's usual buttons show their
/// state.
template <typename Button>
Button& addButton(Node& row, std::string name) {
  auto& node = look::AddLayer(row, std::move(name));
  look::SetSize(node, 220, look::ControlHeight);
  auto& background = node.Add<engine::PictureView>();
  background.SetPicture("button");
  auto& caption = look::AddCaption(node, "LKey_Menu_Settings");
  caption.GetRectangle().Stretch();
  auto& button = node.Add<Button>();
  // Only types derived from ControlLayers have these fields, so the check is made at compile time.
  // The layers must be set before the button is returned, because SetCustomInteractable and
  // EnableBackground skip a background that isn't set.
  if constexpr (std::derived_from<Button, ControlLayers>) {
    button.Background = background;
    button.Text = caption;
  }
  return button;
}

void buildButtons(Node& view) {
  Node& row = look::AddRow(view, "Buttons", 30);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  addButton<ButtonWithCustomInteractability_core>(row, "Available");
  addButton<ButtonWithCustomInteractability_core>(row, "Unavailable").SetCustomInteractable(false);
  addButton<ButtonWithEnabledBackground>(row, "Without background").EnableBackground(false);

  auto& lit = addButton<ButtonWithHoverImage>(row, "With light");
  auto& light = look::AddLayer(lit.GetNode(), "Light", glm::vec4(-22)).Add<engine::PictureView>();
  light.SetPicture("button_glow");
  // The light starts invisible, and OnPointerEnter then moves its alpha to AlphaOnHover, which is
  // 1 here instead of the default 0.15.
  light.SetAlpha(0);
  lit.HoverImage = light;
  lit.AlphaOnHover = 1;

  auto& seat = addButton<EmptyPlayerSlotButtonWithCustomInteractability>(row, "Empty seat");
  // The seat fades its own references, so they have to point to the layers that addButton has set.
  // PlusIcon stays unset and is skipped.
  seat.PlayerAddBackground = seat.Background;
  seat.AddPlayerText = *seat.Text;
}

}  // namespace

void AddButtonSamples(Samples& samples) {
  constexpr std::string_view Buttons = "Widgets/Buttons";
  samples.AddView(std::string(Buttons), buildButtons);
  samples.Add(Buttons, "Without a pointer");
  samples.Add(Buttons, "Under the pointer", [](Node& view) {
    engine::Pointer pointer;
    // Calls the handlers directly, so the sample shows the hover look without real input.
    for (auto* button : view.FindAllBelow<engine::Button>()) button->OnPointerEnter(pointer);
  });
}

}  // namespace game
