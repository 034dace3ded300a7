#include "engine/connection/Certificate.h"

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509.h>

#include <memory>
#include <stdexcept>

#include "engine/connection/CertificateMark.h"

namespace engine {

namespace {

constexpr long Life = 30L * 365 * 24 * 60 * 60;

template <auto Free>
struct Freed {
  template <typename T>
  void operator()(T* object) const {
    Free(object);
  }
};
using Key = std::unique_ptr<EVP_PKEY, Freed<EVP_PKEY_free>>;
using X509Pointer = std::unique_ptr<X509, Freed<X509_free>>;
using Buffer = std::unique_ptr<BIO, Freed<BIO_free>>;

void Expect(bool success) {
  if (!success) throw std::runtime_error("No certificate could be made");
}

std::string TextOf(const Buffer& buffer) {
  char* text = nullptr;
  const long size = BIO_get_mem_data(buffer.get(), &text);
  return {text, static_cast<size_t>(size)};
}

}  // namespace

Certificate MakeCertificate() {
  const Key key(EVP_EC_gen("P-256"));
  const X509Pointer certificate(X509_new());
  Expect(key && certificate);
  X509_set_version(certificate.get(), X509_VERSION_3);
  ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
  // A clock that is a day wrong does no harm.
  X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -24L * 60 * 60);
  X509_gmtime_adj(X509_getm_notAfter(certificate.get()), Life);
  auto* const name = X509_get_subject_name(certificate.get());
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("Tolvarine"), -1, -1, 0);
  X509_set_issuer_name(certificate.get(), name);
  X509_set_pubkey(certificate.get(), key.get());
  Expect(X509_sign(certificate.get(), key.get(), EVP_sha256()) != 0);

  const Buffer chain(BIO_new(BIO_s_mem()));
  const Buffer secret(BIO_new(BIO_s_mem()));
  Expect(PEM_write_bio_X509(chain.get(), certificate.get()) == 1);
  Expect(PEM_write_bio_PrivateKey(secret.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr) == 1);
  return {TextOf(chain), TextOf(secret)};
}

std::string MarkOf(const Certificate& certificate) {
  const Buffer chain(BIO_new_mem_buf(certificate.Chain.data(), static_cast<int>(certificate.Chain.size())));
  const X509Pointer first(PEM_read_bio_X509(chain.get(), nullptr, nullptr, nullptr));
  if (!first) throw std::runtime_error("The certificate can't be read");
  return MarkOf(*first);
}

std::string MarkOf(const x509_st& certificate) {
  constexpr size_t Bytes = 16;
  unsigned char digest[EVP_MAX_MD_SIZE] = {};
  unsigned int size = 0;
  X509_digest(&certificate, EVP_sha256(), digest, &size);
  std::string mark;
  for (size_t i = 0; i < Bytes; ++i) {
    mark += "0123456789abcdef"[digest[i] >> 4];
    mark += "0123456789abcdef"[digest[i] & 15];
  }
  return mark;
}

}  // namespace engine
