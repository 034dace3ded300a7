#pragma once

#include "engine/interface/ScrollView.h"
#include "engine/interface/Toggle.h"
#include "game/gameplay/controller/windows/IHintRulesWindowController.h"
#include "game/learning/rulebook/RulebookParagraph.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

/// Shows the pages of the rulebook that matter in this game.
class HintRulesWindowController : public IHintRulesWindowController {
public:
  // Its parts.
  engine::Ref<TextWithIcon_Core> HeaderText;
  engine::Ref<engine::Toggle> SkipToggle;
  engine::Ref<TextWithIcon_Core> SkipText;
  engine::Ref<engine::ScrollView> ScrollRect;
  engine::ItemList<RulebookSubcategory> Rules;

  void Refresh() override;
  bool SkipHintNextTime() const override { return SkipToggle->IsOn(); }

protected:
  void OnViewOpened() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  /// Read for the first page.
  RulebookCategory book;
};

}  // namespace game
