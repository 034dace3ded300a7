#include "game/windows/look/Look.h"

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/RectangleMask.h"
#include "game/localization/Localize.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"
#include "game/windows/input/SelectableComponentGraphicsUI_core.h"
#include "game/windows/input/SelectableComponentUI.h"

namespace game::look {

namespace {

constexpr float IconSize = 40;
constexpr float SmallestCaption = 16;

/// Adds a picture that the layout group of the parent ignores. It is larger than the parent by `overhang` on each side.
engine::PictureView& addLayer(engine::Node& parent, std::string name, std::string_view picture, float overhang) {
  engine::Node& node = parent.AddChild(std::move(name));
  engine::Rectangle::Of(node).Stretch(glm::vec4(-overhang));
  node.Add<engine::LayoutElement>().SetIgnored(true);
  auto& layer = node.Add<engine::PictureView>();
  layer.SetPicture(picture);
  return layer;
}

TextWithIcon_Core& addLetters(engine::Node& parent, std::string name, std::string_view key, std::string font,
                              float size) {
  engine::Node& node = AddBox(parent, std::move(name)).GetNode();
  auto& text = node.Add<TextWithIcon_Core>();
  text.SetTakesHits(false);
  text.SetStyle({.Font = std::move(font), .Size = size, .Alignment = engine::TextAlignment::MiddleCenter});
  text.SetColor(Ink);
  if (!key.empty()) node.Add<Localize>().SetKey(key);
  return text;
}

}  // namespace

engine::Rectangle& AddBox(engine::Node& parent, std::string name, const glm::vec2& size) {
  auto& rectangle = engine::Rectangle::Of(parent.AddChild(std::move(name)));
  rectangle.SetSizeDelta(size);
  return rectangle;
}

engine::PictureView& AddSurface(engine::Node& parent, std::string name, const glm::vec4& color) {
  engine::Rectangle& rectangle = AddBox(parent, std::move(name));
  rectangle.Stretch();
  auto& surface = rectangle.GetNode().Add<engine::PictureView>();
  surface.SetColor(color);
  return surface;
}

engine::PictureView& AddPicture(engine::Node& parent, std::string name, std::string_view picture) {
  auto& view = AddBox(parent, std::move(name)).GetNode().Add<engine::PictureView>();
  view.SetPicture(picture);
  view.SetNativeSize();
  view.SetKeepsAspect(true);
  return view;
}

engine::Rectangle& AddPanel(engine::Node& parent, std::string name, const glm::vec2& size) {
  engine::Rectangle& panel = AddBox(parent, std::move(name), size);
  auto& shadow = addLayer(panel.GetNode(), "Shadow", "shadow", 26);
  shadow.SetAlpha(0.5f);
  shadow.SetTakesHits(false);
  addLayer(panel.GetNode(), "Sheet", "panel", 0);
  return panel;
}

TextWithIcon_Core& AddTitle(engine::Node& parent, std::string name, std::string_view key) {
  auto& title = addLetters(parent, std::move(name), key, "Heading", TitleSize);
  title.SetColor(Terracotta);
  return title;
}

TextWithIcon_Core& AddText(engine::Node& parent, std::string name, std::string_view key, float size) {
  return addLetters(parent, std::move(name), key, "Reading", size);
}

void FurnishButton(engine::Control& button, std::string_view captionKey, std::string_view icon) {
  engine::Node& node = button.GetNode();
  node.Add<engine::PictureView>().SetPicture("button");
  auto& line = node.Add<engine::HorizontalGroup>();
  line.SetPadding({.Left = 28, .Right = 28, .Top = 6, .Bottom = 10});
  line.SetSpacing(12);
  line.SetAlignment({0.5f, 0.5f});
  auto& size = node.Add<engine::LayoutElement>();
  size.SetMin(engine::Vertical, ControlHeight);

  if (!icon.empty()) {
    auto& picture = AddPicture(node, "Icon", icon);
    picture.SetTakesHits(false);
    auto& area = picture.GetNode().Add<engine::LayoutElement>();
    area.Set(engine::Horizontal, {.Min = IconSize, .Preferred = IconSize});
    area.Set(engine::Vertical, {.Min = IconSize, .Preferred = IconSize});
  }
  if (!captionKey.empty()) AddCaption(node, captionKey);
  // The background of an unavailable button: flat and pale, but opaque.
  auto& flat = addLayer(node, "Flat", "button_flat", 0);
  flat.SetTakesHits(false);
  flat.GetNode().SetFirst();
  auto& glow = addLayer(node, "Glow", "button_glow", 22);
  glow.SetTakesHits(false);
  glow.SetAlpha(0);
  glow.GetNode().SetActive(false);
  auto& look = node.Add<TolvarineCustomInteractabilityGraphicsChanger>();
  look.Background = *node.Find<engine::PictureView>();
  look.Glow = glow;
  look.Whole = node.Add<engine::ElementGroup>();
  look.Flat = flat;
  // Makes up for the alpha of an unavailable button, so that its background stays opaque. The background still fades
  // with the window.
  flat.GetNode().Add<engine::ElementGroup>().SetAlpha(1 / look.WholeDisabledAlpha);
  look.BackgroundEnabledAlpha = look.DisabledAlpha = 1;
  button.SetColors({.Normal = glm::vec4(1),
                    .Highlighted = glm::vec4(1.1f, 1.08f, 1.02f, 1),
                    .Pressed = glm::vec4(0.82f, 0.8f, 0.78f, 1),
                    .Selected = glm::vec4(1),
                    .Disabled = glm::vec4(1)});
  node.Add<PlaySoundOnClick>();
  MakeSelectable(button);
}

TextWithIcon_Core& AddCaption(engine::Node& button, std::string_view key) {
  auto& caption = AddText(button, "Caption", key);
  caption.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.SmallestSize = SmallestCaption;
    style.LargestSize = TextSize;
  });
  return caption;
}

void FurnishTextField(engine::TextField& field, std::string_view placeholderKey) {
  engine::Node& node = field.GetNode();
  node.Add<engine::PictureView>().SetPicture("field");
  auto& size = node.Add<engine::LayoutElement>();
  size.SetMin(engine::Vertical, ControlHeight);

  engine::Rectangle& opening = AddBox(node, "Opening");
  opening.Stretch({18, 6, 18, 6});
  opening.GetNode().Add<engine::RectangleMask>();
  const auto add = [&](std::string name, std::string_view key, const glm::vec4& color) -> engine::Label& {
    auto& text = AddText(opening.GetNode(), std::move(name), key);
    text.GetRectangle().Stretch();
    text.SetColor(color);
    text.Restyle([](engine::TextStyle& style) {
      style.Alignment = engine::TextAlignment::MiddleLeft;
      style.Wraps = false;
    });
    return text;
  };
  field.SetPlaceholder(add("Placeholder", placeholderKey, FadedInk));
  field.SetLabel(add("Text", {}, Ink));
  MakeSelectable(field);
}

SelectableComponentUI& MakeSelectable(engine::Control& control) {
  engine::Node& node = control.GetNode();
  auto& frame = addLayer(node, "Selection", "frame", 6);
  frame.SetFillsCenter(false);
  frame.SetTakesHits(false);
  frame.SetAlpha(0);
  auto& graphics = node.Add<SelectableComponentGraphicsUI_core>();
  graphics.AnimatingElements.emplace_back(frame);
  graphics.MinAlpha = 0.7f;
  // Some controls already have a SelectableComponentUI of their own class.
  auto* selectable = node.Find<SelectableComponentUI>();
  if (!selectable) selectable = &node.Add<SelectableComponentUI>();
  selectable->Graphics = graphics;
  return *selectable;
}

}  // namespace game::look
