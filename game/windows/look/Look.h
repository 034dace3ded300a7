#pragma once

#include <string>
#include <string_view>

#include "engine/interface/PictureView.h"
#include "engine/interface/TextField.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/ButtonWithGraphicsContent.h"
#include "game/windows/controls/ColorExtender.h"

/// What all windows are built from, so that they look like one game. For the builders of templates.
namespace game::look {

constexpr glm::vec4 Ink = ColorExtender::FromBytes(58, 35, 24);
/// For what is less important.
constexpr glm::vec4 FadedInk = ColorExtender::FromBytes(122, 92, 68);
constexpr glm::vec4 Parchment = ColorExtender::FromBytes(247, 236, 210);
constexpr glm::vec4 Terracotta = ColorExtender::FromBytes(176, 74, 44);
constexpr glm::vec4 Sea = ColorExtender::FromBytes(38, 94, 112);
/// Lies between a window and what is behind it.
constexpr glm::vec4 Shade{0.05f, 0.09f, 0.11f, 0.6f};

constexpr float TitleSize = 40;
constexpr float TextSize = 26;
constexpr float SmallTextSize = 21;
/// No control is lower, so that a finger meets it.
constexpr float ControlHeight = 68;

/// An empty rectangle, 100 units wide and high in the middle of its parent.
engine::Rectangle& AddBox(engine::Node& parent, std::string name);
/// Goes to the edges of its parent.
engine::PictureView& AddSurface(engine::Node& parent, std::string name, const glm::vec4& color);
engine::PictureView& AddPicture(engine::Node& parent, std::string name, std::string_view picture);
/// A sheet of parchment in a bronze frame.
engine::PictureView& AddPanel(engine::Node& parent, std::string name);

/// In the letters of headings.
TextWithIcon_Core& AddTitle(engine::Node& parent, std::string name, std::string_view key = {});
TextWithIcon_Core& AddText(engine::Node& parent, std::string name, std::string_view key = {}, float size = TextSize);

/// Gives a node the picture, caption, sound and selection of a button. Below it are the labels "Caption" and the
/// picture "Icon"; either may be left out.
void FurnishButton(engine::Node& button, std::string_view captionKey, std::string_view icon = {});
template <typename Button = ButtonWithGraphicsContent>
Button& AddButton(engine::Node& parent, std::string name, std::string_view captionKey, std::string_view icon = {}) {
  engine::Node& node = AddBox(parent, std::move(name)).GetNode();
  FurnishButton(node, captionKey, icon);
  return node.Add<Button>();
}

/// A field for one line, with a placeholder.
engine::TextField& AddTextField(engine::Node& parent, std::string name, std::string_view placeholderKey = {});

/// Lets keyboard and gamepad select the control on that node, and shows it by a glow.
void MakeSelectable(engine::Node& control);

}  // namespace game::look
