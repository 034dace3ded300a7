#include "game/gameplay/board/provinces/ProvinceTokenViewController.h"

#include <algorithm>

#include "engine/scene/Node.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/camera/MatchRotationWithCamera.h"
#include "game/gameplay/board/provinces/SignPlaces.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/GameModel.h"

namespace game {

void ProvinceTokenViewController::Setup(const BoardTag& board, const BoardFile& file) {
  for (engine::Node* child : GetNode().Children()) child->DestroyNow();
  signs.clear();
  std::vector<SignWish> wishes;
  for (const auto& province : file.Provinces) {
    wishes.push_back({&province, SignSize(province.Name) / UnitsPerBoardUnit});
  }
  const auto places = FindSignPlaces(OccupiedBoard::Of(file), wishes);
  const auto tags = board.ProvincesTags();
  for (size_t i = 0; i < tags.size(); ++i) {
    auto& token = AddProvinceBonusToken(GetNode(), file.Provinces.at(i));
    token.GetRectangle().SetAnchoredPosition(places[i] * UnitsPerBoardUnit);
    token.GetNode().Add<MatchRotationWithCamera>();
    Listen(token.Button->Clicked, [this, entity = tags[i]->Entity] { Clicked(entity); });
    signs.push_back({tags[i]->Entity, token});
  }
  Refresh(false);
}

ProvinceBonusToken* ProvinceTokenViewController::Find(Entity province) const {
  const auto found = std::ranges::find(signs, province, &Sign::Province);
  return found == signs.end() ? nullptr : found->Token.Get();
}

void ProvinceTokenViewController::Refresh(bool /*animating*/) {
  const auto* model = GameModel::Instance();
  if (!model) return;
  const auto& provinces = model->GetSystem<ProvincesSystem>();
  for (const auto& [province, token] : signs) {
    token->Swap(!provinces.IsProvinceActive(province));
    token->SetGoodAndCoins(provinces.GetProductionGood(province), provinces.GetProductionCoins(province));
  }
}

void ProvinceTokenViewController::SetTokenWithAnim(Entity province, bool coinsToGet, bool /*animating*/,
                                                   std::function<void()> finished) {
  if (auto* token = Find(province)) return token->ChangeBonusTokenWithAnim(coinsToGet, std::move(finished));
  if (finished) finished();
}

}  // namespace game
