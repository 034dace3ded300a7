#include "game/services/web/LogsSender.h"

#include <algorithm>

namespace game {

LogsSender_core::Form LogsSender::formOf(const LogData_core& log) const {
  auto form = LogsSender_core::formOf(log);
  std::erase_if(form,
                [](const auto& field) { return field.first == "consoleLogs" || field.first == "additionalInfo"; });
  std::ranges::find(form, "title", &Form::value_type::first)->second.clear();
  return form;
}

}  // namespace game
