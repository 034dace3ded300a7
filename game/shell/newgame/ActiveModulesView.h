#pragma once

#include "game/foundation/RulesDataContainer.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

enum class Modules : int32_t;

/// Names the rule modules of a game with their pictures.
class ActiveModulesView : public engine::Component {
public:
  engine::Ref<TextWithIcon_Core> Text;

  void Setup(const RulesDataContainer& rulesDataContainer);
  static std::string Name(const RulesDataContainer& rules);
  /// The names of the active modules. If there are none, the only entry is a text that says so.
  static std::vector<std::string> NamesOf(const RulesDataContainer& rules);
  /// Empties the view, for a game whose rules aren't known.
  void Clear();

  /// The tag that shows the picture of a module within a text.
  static std::string IconOf(Modules module);
  static std::string IconsOf(const RulesDataContainer& rules);
};

}  // namespace game
