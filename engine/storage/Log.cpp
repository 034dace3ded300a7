#include "engine/storage/Log.h"

#include <cstdio>
#include <mutex>

namespace engine {
namespace {

std::mutex mutex;
LogCapture* capture = nullptr;

constexpr std::string_view Names[] = {"debug", "warning", "error"};

}  // namespace

void Log(LogLevel level, std::string_view text) {
  const std::lock_guard lock(mutex);
  if (capture) {
    capture->lines.push_back({level, std::string(text)});
    return;
  }
  fmt::print(stderr, "{}: {}\n", Names[static_cast<int>(level)], text);
}

LogCapture::LogCapture() {
  const std::lock_guard lock(mutex);
  outer = capture;
  capture = this;
}

LogCapture::~LogCapture() {
  const std::lock_guard lock(mutex);
  capture = outer;
}

std::vector<LogLine> LogCapture::Lines() const {
  const std::lock_guard lock(mutex);
  return lines;
}

std::vector<std::string> LogCapture::Errors() const {
  std::vector<std::string> errors;
  for (const auto& line : Lines()) {
    if (line.Level == LogLevel::Error) errors.push_back(line.Text);
  }
  return errors;
}

}  // namespace engine
