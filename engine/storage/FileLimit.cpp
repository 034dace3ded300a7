#include "engine/storage/FileLimit.h"

#include <sys/resource.h>

#include <algorithm>

namespace engine {

size_t RaiseFileLimit() {
  constexpr rlim_t Wanted = 200'000;
  rlimit files{};
  getrlimit(RLIMIT_NOFILE, &files);
  const rlimit more{Wanted, std::max(Wanted, files.rlim_max)};
  if (setrlimit(RLIMIT_NOFILE, &more) == 0) return more.rlim_cur;  // Only some users may raise the hard limit.
  files.rlim_cur = files.rlim_max;
  setrlimit(RLIMIT_NOFILE, &files);
  return files.rlim_cur;
}

}  // namespace engine
