#pragma once

#include <vector>

#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/ScoringType.h"

namespace game {

/// What the gods say, one after the other, as long as it is seen. All have spoken before one speaks again.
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
