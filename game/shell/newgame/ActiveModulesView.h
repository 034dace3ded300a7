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
  static bool HasAny(const RulesDataContainer& rules);
  static std::string Name(const RulesDataContainer& rules);
  /// Each by itself. Without any, that is said.
  static std::vector<std::string> NamesOf(const RulesDataContainer& rules);
  /// For a game of which nothing is known.
  void Clear();

  /// The picture of a module in the line of a text.
  static std::string IconOf(Modules module);
  static std::string IconsOf(const RulesDataContainer& rules);
};

}  // namespace game
