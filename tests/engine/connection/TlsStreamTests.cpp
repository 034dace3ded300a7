/*
 * Checks that a TLS stream may be destroyed while it writes and that the handler of the write is
 * still called. Both ends live in one process and share one io_context, which works only when the
 * test runs it.
 */
#include <gtest/gtest.h>

#include "engine/connection/Certificate.h"
#include "engine/connection/TlsStream.h"

namespace engine {

TEST(TlsStream, MayEndWhileItWrites) {
  using Tcp = net::ip::tcp;
  net::io_context io;
  const auto certificate = MakeCertificate();
  net::ssl::context tls(net::ssl::context::tls);
  tls.use_certificate_chain(net::buffer(certificate.Chain));
  tls.use_private_key(net::buffer(certificate.Key), net::ssl::context::pem);
  Tcp::acceptor acceptor(io, {net::ip::address_v4::loopback(), 0});
  Tcp::socket arriving(io);
  arriving.connect(acceptor.local_endpoint());
  TlsStream guest(std::move(arriving), tls);
  // An optional, so that the test can destroy this end early.
  std::optional<TlsStream> host(std::in_place, acceptor.accept(), tls);
  int ready = 0;
  const auto note = [&ready](TlsStream::Result error) { ready += !error; };
  host->Handshake(net::ssl::stream_base::server, note);
  guest.Handshake(net::ssl::stream_base::client, note);
  while (ready < 2 && io.run_one() > 0) {
  }

  bool isWritten = false;
  net::async_write(*host, net::buffer("!", 1), [&](TlsStream::Result, size_t) { isWritten = true; });
  host.reset();
  // A context that ran out of work stays stopped, and run would return at once.
  io.restart();
  io.run();
  EXPECT_TRUE(isWritten);
}

}  // namespace engine
