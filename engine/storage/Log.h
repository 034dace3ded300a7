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

/// Writes one line to the program's log. Any thread may call it. Release builds don't print Debug lines.
void Log(LogLevel level, std::string_view text);

/// A function that receives every log line, too, on the thread that writes the line. Lines that the sink logs itself
/// are not passed to it.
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

/// Collects the log lines, which aren't printed as long as this object lives. With several captures, the newest one
/// collects.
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
