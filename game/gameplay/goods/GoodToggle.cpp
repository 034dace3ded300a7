#include "game/gameplay/goods/GoodToggle.h"

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/catalogue/SpritesManager.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float PriceHeight = 32;
/// How far the line around a chosen good reaches beyond it.
constexpr float ChosenRim = 7;

/// Adds the green outline and the tick of a chosen good.
engine::Graphic& addChosen(Node& node) {
  auto& chosen = look::AddPicture(node, "Chosen", "button_ticked");
  chosen.SetKeepsAspect(false);
  chosen.SetTakesHits(false);
  chosen.GetRectangle().Stretch(glm::vec4(-ChosenRim));
  chosen.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  return chosen;
}

void show(TextWithIcon& label, Node& whole, std::string_view text) {
  whole.SetActive(!text.empty());
  label.SetText(text);
}

}  // namespace

void GoodToggle::SetGood(const GoodTypeWithQuantity& shown) {
  good = shown.GoodType;
  Picture->SetPicture(SpritesManager::GetGoodSpriteName(shown, false));
}

void GoodToggle::SetNumber(std::string_view text) {
  show(*Number, *Number->GetNode().Parent(), text);
}

void GoodToggle::SetPrice(std::string_view text) {
  show(*Price, Price->GetNode(), text);
}

GoodToggle& AddGoodToggle(Node& parent, std::string name, const glm::vec2& size) {
  Node& node = look::AddBox(parent, std::move(name), size).GetNode();
  auto& toggle = node.Add<GoodToggle>();
  look::FurnishButton(toggle, {});
  look::SetLargestSize(node, size.x, size.y);
  node.Find<engine::HorizontalGroup>()->SetPadding({8, 8, 8, 12});
  toggle.SetCheckMark(addChosen(node));

  Node& column = look::AddColumn(node, "Content");
  auto& picture = look::AddPicture(column, "Good", "ic_good_any");
  picture.SetTakesHits(false);
  look::SetLargestSize(picture.GetNode(), size.x - 16, size.y - PriceHeight - 20);
  toggle.Picture = picture;
  auto& price = look::AddText(column, "Price");
  price.SetColor(look::Ink);
  price.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.LargestSize = style.Size;
    style.SmallestSize = style.Size * 0.6f;
  });
  look::SetSize(price.GetNode(), -1, PriceHeight);
  toggle.Price = price;
  toggle.Number = look::AddNumberBadge(node);
  toggle.SetNumber({});
  toggle.SetPrice({});
  return toggle;
}

}  // namespace game
