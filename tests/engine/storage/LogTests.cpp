#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/storage/Log.h"

namespace engine {

TEST(Log, ProgramsGoOnWhereItCannotBeWritten) {
  const int shown = dup(STDERR_FILENO);
  const int full = open("/dev/full", O_WRONLY);
  dup2(full, STDERR_FILENO);
  EXPECT_NO_THROW(LogError("The disk is full"));
  dup2(shown, STDERR_FILENO);
  close(full);
  close(shown);
}

}  // namespace engine
