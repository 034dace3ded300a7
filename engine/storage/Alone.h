#pragma once

#include <exception>
#include <string_view>

namespace engine {

void LogFailure(std::string_view what, const std::exception& why);

/// Whatever is thrown in there ends it, and nothing else: the log names it, once in a while. Whether nothing was.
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
