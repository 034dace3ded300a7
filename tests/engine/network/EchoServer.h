#pragma once

#include <fmt/format.h>

#include <boost/asio.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

/// An HTTP server on this machine. Its answers repeat the request.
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

  /// The requests that were answered so far, each as its method, target and body.
  std::vector<std::string> Heard() const {
    const std::lock_guard lock(mutex);
    return heard;
  }

private:
  bool answer() {
    namespace http = boost::beast::http;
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
    {
      const std::lock_guard lock(mutex);
      heard.push_back(response.body());
    }
    response.keep_alive(false);
    response.prepare_payload();
    http::write(socket, response, error);
    return true;
  }

  boost::asio::io_context context;
  boost::asio::ip::tcp::acceptor acceptor{context, {boost::asio::ip::address_v4::loopback(), 0}};
  mutable std::mutex mutex;
  std::vector<std::string> heard;
  std::thread thread;
};

}  // namespace engine
