#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The final sale of a player's goods.
class ConvertAllGoodsToCoinsSystem : public ActionSystem<ConvertAllGoodsToCoinsE, ConvertAllGoodsToCoinsA>,
                                     public IUndoResult {
public:
  Entity CreateNewConvertAllGoodsToCoinsEntity(int32_t playerIdToConvert);

  void UndoResult(Entity entity) override;
};

}  // namespace game
