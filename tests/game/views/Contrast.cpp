#include "tests/game/views/Contrast.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <optional>
#include <typeinfo>

#include "engine/graphics/Display.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "game/windows/look/FadingEdges.h"

namespace game {

namespace {

using engine::Canvas;
using engine::Image;
using engine::Label;

constexpr double LeastContrast = 4.5;
/// The least number of pixels for a reliable colour. A dash has fewer.
constexpr size_t FewestPixels = 80;

double brightness(const glm::vec3& color) {
  const auto linear = [](float part) {
    return part <= 0.04045f ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
  };
  return 0.2126 * linear(color.r) + 0.7152 * linear(color.g) + 0.0722 * linear(color.b);
}

double contrast(const glm::vec3& one, const glm::vec3& other) {
  const auto [dark, bright] = std::minmax({brightness(one) + 0.05, brightness(other) + 0.05});
  return bright / dark;
}

glm::vec3 colorAt(const Image& image, const glm::ivec2& pixel) {
  return glm::vec3(image.At(pixel.x, pixel.y)) / 255.f;
}

/// A label and the part of the screen that it takes.
struct Place {
  Label& Text;
  engine::Rect Local = Text.GetRectangle().LocalRect();
  glm::vec2 Low, High;

  Place(Label& text, const Image& screen) : Text(text) {
    const Canvas& canvas = *text.GetNode().FindAbove<Canvas>();
    const auto corners = text.GetRectangle().WorldCorners();
    const glm::vec2 size(screen.Size);
    Low = glm::clamp(canvas.ToScreen(corners[0]), glm::vec2(0), size);
    High = glm::clamp(canvas.ToScreen(corners[2]), glm::vec2(0), size);
  }

  /// Whether the pixel belongs to a picture within the text, which has colours of its own.
  bool isInPicture(const glm::vec2& pixel) const {
    const glm::vec2 local = Local.Min + (pixel - Low) / (High - Low) * Local.Size;
    return std::ranges::any_of(Text.Layout().Boxes(), [&](const engine::TextBox& box) {
      constexpr float Edge = 2;
      return engine::Rect{box.Area.Min - Edge, box.Area.Size + 2 * Edge}.Contains(local);
    });
  }
};

/// The median contrast of the pixels that are filled by letters. Nothing if the text isn't visible.
std::optional<double> contrastOf(const Place& place, const Image& with, const Image& without) {
  std::vector<std::pair<float, double>> pixels;
  for (int y = static_cast<int>(place.Low.y); y < static_cast<int>(place.High.y); ++y) {
    for (int x = static_cast<int>(place.Low.x); x < static_cast<int>(place.High.x); ++x) {
      const glm::ivec2 pixel(x, with.Size.y - 1 - y);
      if (with.At(pixel.x, pixel.y) == without.At(pixel.x, pixel.y) || place.isInPicture({x, y})) continue;
      const glm::vec3 letter = colorAt(with, pixel);
      const glm::vec3 ground = colorAt(without, pixel);
      pixels.emplace_back(glm::distance(letter, ground), contrast(letter, ground));
    }
  }
  if (pixels.size() < FewestPixels) return {};
  std::ranges::sort(pixels);
  // At the edges of letters, colours are mixed with the background.
  const float filled = pixels[pixels.size() * 98 / 100].first * 0.9f;
  const auto first = std::ranges::lower_bound(pixels, filled, {}, &std::pair<float, double>::first);
  return (first + (pixels.end() - first) / 2)->second;
}

void findPale(engine::Scene& scene, engine::Display& display, std::string_view state, std::vector<std::string>& pale) {
  const Image with = display.Capture();
  std::vector<std::pair<Label*, glm::vec4>> labels;
  for (auto* label : scene.FindAll<Label>()) {
    const auto* canvas = label->GetNode().FindAbove<Canvas>();
    if (!canvas || canvas->GetMode() != Canvas::Mode::Overlay || label->Text().empty()) continue;
    labels.emplace_back(label, label->Tint());
    label->SetTint(glm::vec4(0));
  }
  const Image without = display.Capture();
  for (const auto& [label, tint] : labels) {
    label->SetTint(tint);
    // Outlined letters are compared with their outline.
    const engine::TextStyle& style = label->Style();
    const auto value = style.OutlineWidth > 0 ? contrast(label->Color(), style.OutlineColor)
                                              : contrastOf(Place(*label, with), with, without);
    if (value.value_or(LeastContrast) >= LeastContrast) continue;
    const engine::Node& node = label->GetNode();
    pale.push_back(
        fmt::format("{:.1f} {}: {}/{}, \"{}\"", *value, state, node.Parent()->Name, node.Name, label->Text()));
  }
}

}  // namespace

std::vector<std::string> PaleTexts(engine::Scene& scene, engine::Window& window) {
  std::vector<std::string> pale;
  engine::Display display(scene, window);
  scene.RunFrame(0.01);
  // Texts at fading edges can be scrolled into view, so these edges are made invisible.
  for (auto* edges : scene.FindAll<look::FadingEdges>()) {
    for (const auto& fade : edges->Fades) fade->GetNode().Add<engine::ElementGroup>().SetAlpha(0);
  }
  findPale(scene, display, "as it is", pale);
  engine::Pointer pointer;
  for (auto* control : scene.FindAll<engine::Control>()) {
    engine::Send(control->GetNode(), &engine::PointerEnterHandler::OnPointerEnter, pointer);
  }
  // Waits until the controls have changed their look.
  scene.RunFrame(0.5);
  findPale(scene, display, "pointed at", pale);
  for (auto* control : scene.FindAll<engine::Control>()) {
    engine::Send(control->GetNode(), &engine::PointerExitHandler::OnPointerExit, pointer);
    // Plain buttons, like rows and links, are never disabled.
    if (typeid(*control) != typeid(engine::Button)) control->SetInteractable(false);
  }
  scene.RunFrame(0.5);
  findPale(scene, display, "unavailable", pale);
  return pale;
}

}  // namespace game
