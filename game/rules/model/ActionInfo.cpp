#include "game/rules/model/ActionInfo.h"

#include <fmt/format.h>

namespace game {

std::string ActionInfo::ToDebugString() const {
  engine::ComponentType type;
  if (!ComponentDataList.empty()) {
    type = ComponentDataList.front().Type();
  } else if (!BufferElementDataList.empty() && !BufferElementDataList.front().empty()) {
    type = BufferElementDataList.front().front().Type();
  }
  return engine::ComponentTypes::Info(type).Name;
}

std::string MoveInfo::ToDebugString() const {
  std::string text;
  for (size_t i = 0; i < Actions.size(); ++i) text += fmt::format("{}: {}, ", i, Actions[i].ToDebugString());
  return text;
}

}  // namespace game
