#include <fmt/format.h>
#include <gmock/gmock.h>

#include <boost/asio.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>

#include "engine/network/CurlHttpClient.h"

using namespace engine;
using testing::HasSubstr;
namespace http = boost::beast::http;

namespace {

/// A server on this machine that tells what it was asked.
class EchoServer {
public:
  EchoServer() {
    thread = std::thread([this] {
      while (answer()) {
      }
    });
  }

  ~EchoServer() {
    boost::asio::io_context stopping;
    boost::asio::ip::tcp::socket socket(stopping);
    socket.connect(acceptor.local_endpoint());
    socket.close();
    thread.join();
  }

  std::string Url(std::string_view target) const {
    return fmt::format("http://127.0.0.1:{}{}", acceptor.local_endpoint().port(), target);
  }

private:
  bool answer() {
    auto socket = acceptor.accept();
    boost::beast::flat_buffer buffer;
    http::request<http::string_body> request;
    boost::system::error_code error;
    http::read(socket, buffer, request, error);
    if (error) return false;

    http::response<http::string_body> response(http::status::ok, 11);
    const std::string target(request.target());
    if (target == "/missing") response.result(http::status::not_found);
    if (target == "/to-file") {
      response.result(http::status::found);
      response.set(http::field::location, "file:///etc/hostname");
    }
    if (target == "/silence") {
      socket.wait(socket.wait_read, error);
      return true;
    }
    response.body() = fmt::format("{} {} {}", std::string(request.method_string()), target, request.body());
    response.keep_alive(false);
    response.prepare_payload();
    http::write(socket, response, error);
    return true;
  }

  boost::asio::io_context context;
  boost::asio::ip::tcp::acceptor acceptor{context, {boost::asio::ip::address_v4::loopback(), 0}};
  std::thread thread;
};

}  // namespace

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
