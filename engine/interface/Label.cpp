/*
 * Lays out and draws a text, together with the nodes for its prefab tags. Setters call
 * forgetLayout, which drops the TextSetter; shaped() makes a new one on demand and discards the
 * area and sizes computed with the old one. Measure and Layout both go through shaped(), so they
 * work from the same letters. Nodes for prefabs may be made as early as the measuring, and
 * placePrefabs later matches them to the boxes of the finished layout.
 */
#include "engine/interface/Label.h"

#include <algorithm>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Fonts.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/TextSetter.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/SameTextSize.h"

namespace engine {

Label::Label() : boxSizes([this](TextBox::Kind kind, std::string_view name) { return boxSize(kind, name); }) {}

Label::~Label() = default;

void Label::SetText(std::string_view value) {
  // The same string must be laid out again if its tags were plain text until now.
  if (text == value && style.ReadsTags) return;
  text = value;
  style.ReadsTags = true;
  forgetLayout();
}

void Label::SetPlainText(std::string_view value) {
  if (text == value && !style.ReadsTags) return;
  text = value;
  style.ReadsTags = false;
  forgetLayout();
}

void Label::SetStyle(const TextStyle& value) {
  if (style == value) return;
  style = value;
  forgetLayout();
}

const TextLayout& Label::Layout() {
  const Rect area = GetRectangle().LocalRect();
  // Must come before the comparison of areas, since shaped() clears layoutArea when the text,
  // style or colour has changed.
  TextSetter& letters = shaped();
  const bool isNew = layoutArea != area;
  auto* shared = GetNode().Find<SharedTextSize>();
  if (shared && (isNew || shared->Own == 0)) shared->Own = letters.FittingSize(area.Size);
  // With a shared size, the layout is also set again when only the limit has moved: at Own 30 and
  // a new Limit of 24, a layout of size 30 is replaced by one of 24.
  if (isNew || (shared && layout.FontSize() != std::min(shared->Own, shared->Limit))) {
    layoutArea = area;
    layout = shared ? letters.Set(area, std::min(shared->Own, shared->Limit)) : letters.Set(area);
    // There may be more tints than boxes, as tints outlast the text for which they were set.
    const size_t count = std::min(boxTints.size(), layout.Boxes().size());
    for (size_t index = 0; index < count; ++index) layout.Boxes()[index].Tint = boxTints[index];
  }
  return layout;
}

void Label::TintBox(size_t index, const glm::vec4& color) {
  // Skipped indices get a factor of 1: tinting box 2 first leaves boxes 0 and 1 unchanged.
  if (boxTints.size() <= index) boxTints.resize(index + 1, glm::vec4(1));
  boxTints[index] = color;
  forgetLayout();
}

void Label::ResetBoxTints() {
  boxTints.clear();
  forgetLayout();
}

Need Label::Measure(Axis axis) {
  constexpr float Unlimited = TextLayout::Unlimited;
  TextSetter& letters = shaped();
  if (!naturalSize) naturalSize = letters.Set({{0, 0}, {Unlimited, Unlimited}}).Size();
  if (axis == Horizontal) return {0, naturalSize->x, -1};

  const float width = GetRectangle().Width();
  // The height is independent of the width only if nothing wraps or shrinks the text. Otherwise
  // the text is set at the element's width, which must be arranged by then; the last such width is
  // remembered.
  const bool isFree = style.LargestSize <= 0 && (!style.Wraps || width >= naturalSize->x);
  if (isFree) return {0, naturalSize->y, -1};
  if (wrappedSize.x != width) wrappedSize = {width, letters.Set({{0, 0}, {width, Unlimited}}).Size().y};
  return {0, wrappedSize.y, -1};
}

void Label::Arrange(Axis axis) {
  // Waits for the vertical pass, when both sizes are known. Existing nodes also lead to the call,
  // so that they are removed once their tags are gone.
  if (axis == Vertical && (!prefabs.empty() || text.find("prefab") != text.npos)) placePrefabs();
}

void Label::Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) {
  // Only the alpha is applied here, because shaped() has put the colour into the style with an
  // alpha of 1. Fading a label therefore needs no new shaping.
  list.AddText(Layout(), place, tint * glm::vec4(1, 1, 1, Alpha()));
}

void Label::OnCopied(const Component& original) {
  const auto& other = static_cast<const Label&>(original);
  Graphic::OnCopied(original);
  text = other.text;
  style = other.style;
  boxTints = other.boxTints;
  forgetLayout();
}

void Label::forgetLayout() {
  setter.reset();
  markChanged();
  MarkForLayout();
}

TextSetter& Label::shaped() {
  const glm::vec4 color(glm::vec3(Color()), 1);
  if (!setter || style.Color != color) {
    // The graphic's colour replaces the one in the style, so a colour passed to SetStyle doesn't
    // last.
    style.Color = color;
    layoutArea.reset();
    naturalSize.reset();
    // No width is -1, so the next limited width is measured anew.
    wrappedSize.x = -1;
    setter = std::make_unique<TextSetter>(GetScene().Service<Fonts>(), text, style, boxSizes);
  }
  return *setter;
}

/// The width and height of a picture or template in the text, as multiples of the font's size. The box is as high as
/// the letters and keeps its proportions.
glm::vec2 Label::boxSize(TextBox::Kind kind, std::string_view name) {
  const glm::vec2 size =
      kind == TextBox::Kind::Icon ? GetScene().Service<Pictures>().Find(name).Size : prefabSize(name);
  // A picture of 64 by 32 becomes (2, 1). Without a usable size the box is a square, which also
  // avoids dividing by 0.
  return size.x > 0 && size.y > 0 ? glm::vec2(size.x / size.y, 1) : glm::vec2(1);
}

glm::vec2 Label::prefabSize(std::string_view name) {
  // The reference is tested first, as the node may have been destroyed meanwhile. Several tags
  // with one name share the first node for measuring.
  const auto found = std::ranges::find_if(prefabs, [&](const Ref<Node>& made) { return made && made->Name == name; });
  if (found == prefabs.end()) {
    prefabs.emplace_back(makePrefab(name));
    return Rectangle::Of(*prefabs.back()).Size();
  }
  return Rectangle::Of(**found).Size();
}

Node& Label::makePrefab(std::string_view name) {
  const std::string path = PrefabFolder + std::string(name);
  if (GetScene().GetTemplates().Find(path)) {
    Node& made = GetScene().Create(path, &GetNode());
    made.Name = name;
    return made;
  }
  // If there is no such template, the placeholder for a missing picture is shown.
  return GetNode().AddChild(std::string(name), [&](Node& node) { node.Add<PictureView>().SetPicture(path); });
}

void Label::placePrefabs() {
  // Measuring the text may have created some templates already, to know their sizes.
  const auto& boxes = Layout().Boxes();
  // Taken only after Layout(), which may still add nodes to the list. The list is then rebuilt in
  // the order of the boxes.
  auto before = std::exchange(prefabs, {});
  for (const TextBox& box : boxes) {
    if (box.Content != TextBox::Kind::Prefab) continue;
    const auto found = std::ranges::find_if(before, [&](const auto& made) { return made && made->Name == box.Name; });
    if (found == before.end()) {
      prefabs.emplace_back(makePrefab(box.Name));
    } else {
      prefabs.push_back(*found);
      // Each node serves one box, so two tags with the same name get two nodes.
      before.erase(found);
    }
    Rectangle& rectangle = Rectangle::Of(*prefabs.back());
    rectangle.SetPivot({0.5f, 0.5f});
    // Scales the node to the height of its box: 60 units in a box of 30 give 0.5. The lower bound
    // of 1 avoids dividing by 0.
    rectangle.SetLocalScale(glm::vec3(box.Area.Size.y / std::max(rectangle.Height(), 1.f)));
    rectangle.SetLocalPosition({box.Area.Center(), 0});
  }
  for (const auto& unused : before) {
    // What is left here belongs to tags that the text no longer has.
    if (unused) unused->Destroy();
  }
}

}  // namespace engine
