#pragma once

#include <exception>
#include <string_view>

namespace engine {

void LogFailure(std::string_view what, const std::exception& why);

/// Runs a job of the server. An exception ends only this job: the exception is logged (at most once in a while for the
/// same text), and false is returned. For parts of a frame, which log each failure, use RunGuarded.
template <typename Job>
bool DoAlone(std::string_view what, const Job& job) {
  try {
    job();
    return true;
  } catch (const std::exception& error) {
    LogFailure(what, error);
    return false;
  }
}

}  // namespace engine
