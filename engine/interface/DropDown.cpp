#include "engine/interface/DropDown.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Label.h"
#include "engine/interface/Layout.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/Toggle.h"

namespace engine {

namespace {

/// The sort order of the opened list, above everything else.
constexpr int ListOrder = 30'000;

void show(Label* text, PictureView* icon, const DropDown::Option& option) {
  if (text) text->SetText(option.Text);
  if (!icon) return;
  icon->SetPicture(option.Icon);
  icon->SwitchOn(option.Icon != nullptr);
}

}  // namespace

void DropDown::SetOptions(std::vector<Option> newOptions) {
  options = std::move(newOptions);
  value = std::clamp(value, 0, std::max<int>(options.size(), 1) - 1);
  showChosen();
}

void DropDown::AddOption(Option option) {
  options.push_back(std::move(option));
  showChosen();
}

void DropDown::SetCaption(const Ref<Label>& text, const Ref<PictureView>& icon) {
  captionText = text;
  captionIcon = icon;
  showChosen();
}

void DropDown::SetBuilders(Builder newList, Builder newEntry) {
  buildList = std::move(newList);
  buildEntry = std::move(newEntry);
}

void DropDown::Open() {
  if (IsOpen() || !IsEnabled() || !IsInteractable() || !buildList || !buildEntry) return;
  Node& made = GetNode().AddChild("Dropdown List", buildList);
  list = made;
  // Layout groups on the control or the canvas must not arrange the list and the blocker.
  made.Add<LayoutElement>().SetIgnored(true);
  addBlocker();
  if (Node* content = made.FindChild("Viewport/Content")) addEntries(*content);
  made.Add<Canvas>().SetSortOrder(ListOrder);
  fitList(Rectangle::Of(made));
  Opened();
}

void DropDown::Close() {
  if (!list) return;
  const Node* selected = GetScene().Service<Focus>().Selected();
  const bool hadSelection = selected && selected->IsBelow(*list);
  std::exchange(list, {})->Destroy();
  if (blocker) blocker->Destroy();
  if (hadSelection && IsEnabled()) Select();
}

void DropDown::OnPointerClick(Pointer& pointer) {
  if (pointer.IsPrimary()) Open();
}

void DropDown::OnSubmitted() {
  Open();
}

void DropDown::OnDisabled() {
  Close();
  Control::OnDisabled();
}

void DropDown::set(int wanted, bool tell) {
  wanted = std::clamp(wanted, 0, std::max<int>(options.size(), 1) - 1);
  if (value == wanted) return;
  value = wanted;
  showChosen();
  if (tell) Changed(value);
}

void DropDown::showChosen() {
  const bool hasChosen = value < static_cast<int>(options.size());
  show(captionText.Get(), captionIcon.Get(), hasChosen ? options[value] : Option());
}

void DropDown::addEntries(Node& content) {
  Toggle* before = nullptr;
  for (int index = 0; index < static_cast<int>(options.size()); ++index) {
    const Option& option = options[index];
    Node& entry = content.AddChild("Item " + std::to_string(index) + ": " + option.Text, buildEntry);
    const Node* icon = entry.FindChild("Icon");
    show(entry.FindBelow<Label>(Search::All), icon ? icon->Find<PictureView>() : nullptr, option);
    auto* toggle = entry.FindBelow<Toggle>(Search::All);
    if (!toggle) continue;
    toggle->SetOnQuietly(index == value);
    Listen(toggle->Changed, [this, index](bool) {
      SetValue(index);
      Close();
    });
    if (before) {
      before->SetNeighbour(Direction::Down, *toggle);
      toggle->SetNeighbour(Direction::Up, *before);
    }
    if (index == value) toggle->Select();
    before = toggle;
  }
}

/// Adds an invisible area behind the list that closes it when it is pressed.
void DropDown::addBlocker() {
  Canvas* canvas = GetNode().FindAbove<Canvas>();
  if (!canvas) return;
  Node& made = canvas->Root().GetNode().AddChild("Blocker", [](Node& node) {
    Rectangle::Of(node).Stretch();
    node.Add<Graphic>();
    node.Add<Canvas>().SetSortOrder(ListOrder - 1);
    node.Add<Button>();
    node.Add<LayoutElement>().SetIgnored(true);
  });
  blocker = made;
  Listen(made.Find<Button>()->Clicked, &DropDown::Close);
}

/// Makes the list no higher than its entries, and opens it upwards or downwards, where there is more space.
void DropDown::fitList(Rectangle& shown) {
  Node* content = shown.GetNode().FindChild("Viewport/Content");
  const Canvas* canvas = GetNode().FindAbove<Canvas>();
  if (!content || !canvas) return;
  GetScene().Service<Layout>().UpdateNow();
  const Rectangle& entries = Rectangle::Of(*content);
  const float around = shown.Height() - Rectangle::Of(*content->Parent()).Height();
  shown.SetHeight(std::min(shown.Height(), entries.Height() + around));

  const Rectangle& screen = canvas->Root().GetRectangle();
  const Rect own = shown.LocalRect();
  const bool isCut = shown.ConvertTo(screen, own.Min).y < screen.LocalRect().Min.y;
  if (!isCut) return;
  const glm::vec2 position = shown.AnchoredPosition();
  const glm::vec2 min = shown.AnchorMin();
  const glm::vec2 max = shown.AnchorMax();
  shown.SetAnchors({min.x, 1 - max.y}, {max.x, 1 - min.y});
  shown.SetPivot({shown.Pivot().x, 1 - shown.Pivot().y});
  shown.SetAnchoredPosition({position.x, -position.y});
}

}  // namespace engine
