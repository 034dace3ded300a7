#pragma once

#include "game/services/web/LogsSender_core.h"

namespace game {

/// Sends errors of the AI search. The server gets fewer fields than from LogsSender_core: no title, log or settings.
class LogsSender : public LogsSender_core {
protected:
  Form formOf(const LogData_core& log) const override;
};

}  // namespace game
