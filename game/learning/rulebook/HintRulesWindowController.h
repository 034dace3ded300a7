#pragma once

#include "engine/interface/ScrollView.h"
#include "engine/interface/Toggle.h"
#include "game/gameplay/controller/windows/IHintRulesWindowController.h"
#include "game/learning/rulebook/RulebookParagraph.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

/// Shows the parts of the rulebook that explain what is special in the running game.
class HintRulesWindowController : public IHintRulesWindowController {
public:
  // The parts of the window, which its builder sets.
  engine::Ref<TextWithIcon_Core> HeaderText;
  engine::Ref<engine::Toggle> SkipToggle;
  engine::Ref<TextWithIcon_Core> SkipText;
  engine::Ref<engine::ScrollView> ScrollRect;
  engine::ItemList<RulebookSubcategory> Rules;

  void Refresh() override;
  bool SkipHintNextTime() const override { return SkipToggle->IsOn(); }

protected:
  void OnViewOpened() override;

private:
  /// The rulebook, which is read when a page is first shown.
  RulebookCategory book;
};

}  // namespace game
