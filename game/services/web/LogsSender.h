#pragma once

#include "game/services/web/LogsSender_core.h"

namespace game {

/// Sends what went wrong in the search of AI players, in an older and shorter form: without a title, and without the
/// log and the settings of the program.
class LogsSender : public LogsSender_core {
protected:
  Form formOf(const LogData_core& log) const override;
};

}  // namespace game
