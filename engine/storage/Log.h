#pragma once

#include <fmt/core.h>

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Debug, Warning, Error };

struct LogLine {
  LogLevel Level;
  std::string Text;
};

/// Writes one line to the program's log. Any thread may call it. Players do not see the lines for developers.
void Log(LogLevel level, std::string_view text);

/// Also receives every line, on the thread that writes it. What it logs itself does not come back to it.
using LogSink = std::function<void(LogLevel level, std::string_view text)>;
void SetLogSink(LogSink sink);

template <typename... Arguments>
void LogDebug(fmt::format_string<Arguments...> format, Arguments&&... arguments) {
  Log(LogLevel::Debug, fmt::format(format, std::forward<Arguments>(arguments)...));
}

template <typename... Arguments>
void LogWarning(fmt::format_string<Arguments...> format, Arguments&&... arguments) {
  Log(LogLevel::Warning, fmt::format(format, std::forward<Arguments>(arguments)...));
}

template <typename... Arguments>
void LogError(fmt::format_string<Arguments...> format, Arguments&&... arguments) {
  Log(LogLevel::Error, fmt::format(format, std::forward<Arguments>(arguments)...));
}

/// Collects the log while it lives, in place of the console. Captures nest; the newest one collects.
class LogCapture {
public:
  LogCapture();
  ~LogCapture();
  LogCapture(const LogCapture&) = delete;
  LogCapture& operator=(const LogCapture&) = delete;

  std::vector<LogLine> Lines() const;
  std::vector<std::string> Errors() const;

private:
  friend void Log(LogLevel level, std::string_view text);
  std::vector<LogLine> lines;
  LogCapture* outer;
};

}  // namespace engine
