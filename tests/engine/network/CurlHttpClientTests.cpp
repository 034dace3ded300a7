#include <gmock/gmock.h>

#include "engine/network/CurlHttpClient.h"
#include "tests/engine/network/EchoServer.h"

using namespace engine;
using testing::HasSubstr;

TEST(CurlHttpClient, GetsPostsAndTellsWhyARequestFailed) {
  EchoServer server;
  CurlHttpClient client;
  auto get = client.Send({.Url = server.Url("/save/" + EscapeForUrl("a/../b c"))});
  auto post = client.Send({.Url = server.Url("/form"), .Form = {{"game", "Über & Co"}, {"platform", "2"}}});
  EXPECT_EQ(get.get().Body, "GET /save/a%2F..%2Fb%20c ");
  EXPECT_EQ(post.get().Body, "POST /form game=%C3%9Cber%20%26%20Co&platform=2");

  const auto missing = client.Send({.Url = server.Url("/missing")}).get();
  EXPECT_EQ(missing.Status, 404);
  EXPECT_THAT(missing.Error, HasSubstr("404"));

  for (const auto& url : {std::string("http://127.0.0.1:1/"), std::string("file:///etc/hostname"),
                          server.Url("/to-file"), std::string("nonsense://")}) {
    const auto response = client.Send({.Url = url}).get();
    EXPECT_NE(response.Error, "") << url;
    EXPECT_THAT(response.Body, testing::Not(HasSubstr("\n"))) << url;
  }
}

TEST(CurlHttpClient, EndsWithoutWaitingForASilentServer) {
  EchoServer server;
  std::future<HttpResponse> response;
  {
    CurlHttpClient client;
    response = client.Send({.Url = server.Url("/silence")});
    EXPECT_FALSE(IsDone(response));
  }
  EXPECT_NE(response.get().Error, "");
}
