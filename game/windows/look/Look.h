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

/// What all windows are built from, so that they look like one game. For the builders of templates.
namespace game::look {

constexpr glm::vec4 Ink = ColorExtender::FromBytes(58, 35, 24);
/// For what is less important.
constexpr glm::vec4 FadedInk = ColorExtender::FromBytes(98, 70, 48);
constexpr glm::vec4 Parchment = ColorExtender::FromBytes(247, 236, 210);
constexpr glm::vec4 Terracotta = ColorExtender::FromBytes(146, 54, 30);
/// For what somebody gets, and for what he gives or is warned of.
constexpr glm::vec4 Gain = ColorExtender::FromBytes(34, 98, 46);
constexpr glm::vec4 Loss = ColorExtender::FromBytes(153, 8, 18);
constexpr glm::vec4 Sea = ColorExtender::FromBytes(38, 94, 112);
/// Lies between a window and what is behind it.
constexpr glm::vec4 Shade{0.04f, 0.09f, 0.12f, 0.62f};

constexpr float TitleSize = 38;
constexpr float TextSize = 26;
constexpr float SmallTextSize = 21;
/// No control is lower, so that a finger meets it.
constexpr float ControlHeight = 68;

/// An empty rectangle in the middle of its parent.
engine::Rectangle& AddBox(engine::Node& parent, std::string name, const glm::vec2& size = glm::vec2(100));
/// An area of one colour that fills its parent.
engine::PictureView& AddSurface(engine::Node& parent, std::string name, const glm::vec4& color);
/// At its native size.
engine::PictureView& AddPicture(engine::Node& parent, std::string name, std::string_view picture);
/// A sheet of parchment in a bronze frame. A layout group may arrange what is put on it.
engine::Rectangle& AddPanel(engine::Node& parent, std::string name, const glm::vec2& size = glm::vec2(400));

// The text of a key, in the middle of its area. Without a key the window fills it in.
TextWithIcon_Core& AddTitle(engine::Node& parent, std::string name, std::string_view key = {});
TextWithIcon_Core& AddText(engine::Node& parent, std::string name, std::string_view key = {}, float size = TextSize);

/// Gives a control the look, the sound and the selection of a button. Its picture stands on a child "Icon", its caption
/// on a child "Caption". What is empty is left out.
void FurnishButton(engine::Control& button, std::string_view captionKey, std::string_view icon = {});
/// It asks for the width that its caption needs.
template <typename Button = CustomInteractabilityButton_core>
Button& AddButton(engine::Node& parent, std::string name, std::string_view captionKey, std::string_view icon = {}) {
  Button& button = AddBox(parent, std::move(name), {240, ControlHeight}).GetNode().template Add<Button>();
  FurnishButton(button, captionKey, icon);
  return button;
}

/// On a button whose caption changes.
TextWithIcon_Core& AddCaption(engine::Node& button, std::string_view key = {});

/// Gives a text field its look and its selection.
void FurnishTextField(engine::TextField& field, std::string_view placeholderKey = {});

/// Higher than any screen: a scrolled page takes all the room that its window leaves.
constexpr float LongestPage = 2000;
/// An opening that is as high as its contents, up to a limit. What is put on the returned node stands below each other
/// and can be scrolled.
engine::Node& AddScrolledColumn(engine::Node& parent, std::string name, float mostHeight = LongestPage);

/// Lets keyboard and gamepad select a control, and shows that by a pulsing frame.
SelectableComponentUI& MakeSelectable(engine::Control& control);

}  // namespace game::look
