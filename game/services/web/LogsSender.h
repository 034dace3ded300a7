#pragma once

#include "game/services/web/LogsSender_core.h"

namespace game {

/// Sends errors of the AI search. Its form is an older and shorter one than that of LogsSender_core: without title, log
/// and settings.
class LogsSender : public LogsSender_core {
protected:
  Form formOf(const LogData_core& log) const override;
};

}  // namespace game
