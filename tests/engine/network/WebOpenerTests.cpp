#include <gmock/gmock.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/network/WebOpener.h"
#include "engine/storage/Log.h"
#include "tests/engine/storage/FailingDisk.h"

using namespace engine;

namespace {

/// Replaces the user's browser by a script that records its arguments.
struct Browser {
  Browser() {
    Disk().Write(folder / "xdg-open", "#!/bin/sh\nprintf '%s|' \"$@\" > \"$0.new\"\nmv \"$0.new\" \"$0.called\"\n");
    std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
    setenv("PATH", (folder.Path().string() + ":" + path).c_str(), true);
  }
  ~Browser() { setenv("PATH", path.c_str(), true); }

  std::string WaitForCall() const {
    for (int i = 0; i < 6000; ++i) {
      if (const auto call = Disk().Read(folder / "xdg-open.called")) return *call;
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return "no call";
  }

  const std::string path = getenv("PATH");
  const TemporaryFolder folder;
};

}  // namespace

TEST(WebOpener, HandsLinksToTheBrowserAsTheyAre) {
  const Browser browser;
  const std::string link = "HTTPS://example.org/a b?c='d'&e=$(touch f);`g`\"";
  EXPECT_TRUE(WebOpener::OpenURL(link));
  EXPECT_EQ(browser.WaitForCall(), link + "|");
}

TEST(WebOpener, RefusesOtherKindsOfLinks) {
  const Browser browser;
  for (const auto link : {"", "--help", "file:///etc/passwd", "/etc/passwd", "javascript:alert(1)", " https://a.org",
                          "http:a.org", "httpsx://a.org"}) {
    const LogCapture log;
    EXPECT_FALSE(WebOpener::OpenURL(link)) << link;
    EXPECT_EQ(log.Lines().size(), 1u) << link;
  }
}
