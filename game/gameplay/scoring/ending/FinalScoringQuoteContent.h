#pragma once

#include <vector>

#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/ScoringType.h"

namespace game {

/// Shows quotes of the gods one after the other, in a random order. No god is repeated before all have had their turn.
class FinalScoringQuoteContent : public engine::Element {
public:
  engine::Ref<TextWithIcon_Core> TextContent;

protected:
  void OnEnabled() override;

private:
  engine::Routine speak();
  ScoringType chooseNext();

  std::vector<ScoringType> scoringTypesToChooseFrom;
  ScoringType lastSetScoringType = ScoringType::NoType;
};

}  // namespace game
