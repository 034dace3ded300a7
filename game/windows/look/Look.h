#pragma once

#include <string>
#include <string_view>

#include "engine/interface/PictureView.h"
#include "engine/interface/TextField.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {
class SelectableComponentUI;
}

/// Colours, sizes and basic parts for the builders of templates, so that all windows look alike.
namespace game::look {

constexpr glm::vec4 Ink = ColorExtender::FromBytes(58, 35, 24);
/// The colour of less important texts.
constexpr glm::vec4 FadedInk = ColorExtender::FromBytes(98, 70, 48);
constexpr glm::vec4 Parchment = ColorExtender::FromBytes(247, 236, 210);
constexpr glm::vec4 Terracotta = ColorExtender::FromBytes(146, 54, 30);
/// Gain is for what a player receives; Loss is for what he gives, and for warnings.
constexpr glm::vec4 Gain = ColorExtender::FromBytes(34, 98, 46);
constexpr glm::vec4 Loss = ColorExtender::FromBytes(153, 8, 18);
constexpr glm::vec4 Sea = ColorExtender::FromBytes(38, 94, 112);
/// The colour that dims everything behind a window.
constexpr glm::vec4 Shade{0.04f, 0.09f, 0.12f, 0.62f};

constexpr float TitleSize = 38;
constexpr float TextSize = 26;
constexpr float SmallTextSize = 21;
/// The usual height of a control in units of the canvas, which is large enough for a finger.
constexpr float ControlHeight = 68;

/// Adds an empty rectangle in the middle of the parent.
engine::Rectangle& AddBox(engine::Node& parent, std::string name, const glm::vec2& size = glm::vec2(100));
/// Adds an area of one colour that fills the parent.
engine::PictureView& AddSurface(engine::Node& parent, std::string name, const glm::vec4& color);
/// Adds a picture in its native size.
engine::PictureView& AddPicture(engine::Node& parent, std::string name, std::string_view picture);
/// Adds a sheet of parchment in a bronze frame. A layout group can be added to it.
engine::Rectangle& AddPanel(engine::Node& parent, std::string name, const glm::vec2& size = glm::vec2(400));

// Texts that are centred in their area. Without a key, the window sets the text later.
TextWithIcon_Core& AddTitle(engine::Node& parent, std::string name, std::string_view key = {});
TextWithIcon_Core& AddText(engine::Node& parent, std::string name, std::string_view key = {}, float size = TextSize);

/// Gives a control the look, the sound and the selection of a button. Its picture stands on a child "Icon", its caption
/// on a child "Caption". An empty icon or caption gets no child.
void FurnishButton(engine::Control& button, std::string_view captionKey, std::string_view icon = {});
/// Adds a button that is as wide as its caption needs.
template <typename Button = CustomInteractabilityButton_core>
Button& AddButton(engine::Node& parent, std::string name, std::string_view captionKey, std::string_view icon = {}) {
  Button& button = AddBox(parent, std::move(name), {240, ControlHeight}).GetNode().template Add<Button>();
  FurnishButton(button, captionKey, icon);
  return button;
}

/// Adds a caption to a button that was made without one. For captions that the window changes.
TextWithIcon_Core& AddCaption(engine::Node& button, std::string_view key = {});

/// Gives a text field its look and its selection.
void FurnishTextField(engine::TextField& field, std::string_view placeholderKey = {});

/// A height that no screen has, in units of the canvas. A scrolled page of this height takes all the space that its
/// window leaves.
constexpr float LongestPage = 2000;
/// Adds a column that takes as much height as its contents, up to `mostHeight`, beyond which it can be scrolled.
/// Returns the column. The scroll view is a node above it.
engine::Node& AddScrolledColumn(engine::Node& parent, std::string name, float mostHeight = LongestPage);

/// Lets keyboard and gamepad select a control, and shows that by a pulsing frame.
SelectableComponentUI& MakeSelectable(engine::Control& control);

}  // namespace game::look
