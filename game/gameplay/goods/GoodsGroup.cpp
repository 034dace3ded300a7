#include "game/gameplay/goods/GoodsGroup.h"

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "game/catalogue/SpritesManager.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float Gap = 4;

void addGood(Node& row, float size) {
  auto& good = look::AddPicture(row, "Good", "White");
  good.SetTakesHits(false);
  look::SetLargestSize(good.GetNode(), size, size);
  auto& badge = look::AddPicture(good.GetNode(), "StandsFor", "White");
  badge.SetTakesHits(false);
  badge.GetRectangle().SetAnchors({0.5f, 0}, {1, 0.5f});
  badge.GetRectangle().SetSizeDelta({0, 0});
  badge.GetRectangle().SetAnchoredPosition({0, 0});
}

}  // namespace

void GoodsGroup::Setup(GoodType good, int32_t quantity, GoodType standsFor) {
  Node& row = GetNode();
  quantity = std::max(quantity, 0);
  row.SetActive(quantity > 0);
  while (row.ChildCount() < quantity) addGood(row, IconSize);
  while (row.ChildCount() > quantity) row.Child(row.ChildCount() - 1).DestroyNow();
  for (Node* child : row.Children()) {
    child->Find<engine::PictureView>()->SetPicture(SpritesManager::GetGoodIcon(good));
    auto& badge = *child->FindChild("StandsFor")->Find<engine::PictureView>();
    badge.GetNode().SetActive(standsFor != GoodType::NONE && child == &row.Child(quantity - 1));
    if (standsFor != GoodType::NONE) badge.SetPicture(SpritesManager::GetGoodIconSmall(standsFor));
  }
  const float free = (MostWidth - IconSize) / static_cast<float>(std::max(quantity - 1, 1)) - IconSize;
  row.Find<engine::HorizontalGroup>()->SetSpacing(std::min(Gap, free));
}

GoodsGroup& AddGoodsGroup(Node& parent, std::string name, float iconSize, float mostWidth) {
  auto& group = look::AddRow(parent, std::move(name)).Add<GoodsGroup>();
  group.IconSize = iconSize;
  group.MostWidth = mostWidth;
  return group;
}

}  // namespace game
