#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that sells all goods of a player at the end. The game itself carries it out.
class ConvertAllGoodsToCoinsSystem : public ActionSystem<ConvertAllGoodsToCoinsE, ConvertAllGoodsToCoinsA>,
                                     public IUndoResult {
public:
  Entity CreateNewConvertAllGoodsToCoinsEntity(int32_t playerIdToConvert);
  GoodsArray GetConvertedGoods(int32_t playerId) const;

  void UndoResult(Entity entity) override;

protected:
  void apply(Entity action) override;
};

}  // namespace game
