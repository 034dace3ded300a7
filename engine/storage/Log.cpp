/*
 * Passes each log line to the newest LogCapture or, without one, to stderr if its level is high
 * enough, and then to the sink. One mutex guards the captures, their lines and the sink. The sink
 * runs after the mutex is released, so it may log or call SetLogSink without a deadlock.
 */
#include "engine/storage/Log.h"

#include <fmt/chrono.h>

#include <cstdio>
#include <ctime>
#include <memory>
#include <mutex>

namespace engine {
namespace {

std::mutex mutex;
// The captures form a chain through `outer`, so they must end in the reverse order of their
// creation.
LogCapture* capture = nullptr;
std::shared_ptr<const LogSink> sink;

// Indexed by LogLevel, so the order must match.
constexpr std::string_view Names[] = {"debug", "warning", "error"};

#ifdef NDEBUG
constexpr LogLevel LeastPrinted = LogLevel::Warning;
#else
constexpr LogLevel LeastPrinted = LogLevel::Debug;
#endif

}  // namespace

void Log(LogLevel level, std::string_view text) {
  std::unique_lock lock(mutex);
  if (capture) {
    capture->lines.push_back({level, std::string(text)});
  } else if (level >= LeastPrinted) {
    // fmt::print would throw where the log can't be written, for example on a full disk.
    const auto line =
        fmt::format("{:%F %T} {}: {}\n", fmt::localtime(std::time(nullptr)), Names[static_cast<int>(level)], text);
    std::fputs(line.c_str(), stderr);
  }
  // This copy keeps the sink alive during the call, even if SetLogSink replaces it meanwhile.
  const auto receiver = sink;
  lock.unlock();

  thread_local bool isReceiving = false;
  if (!receiver || isReceiving) return;
  isReceiving = true;
  (*receiver)(level, text);
  isReceiving = false;
}

void SetLogSink(LogSink value) {
  const std::lock_guard lock(mutex);
  sink = value ? std::make_shared<const LogSink>(std::move(value)) : nullptr;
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
