#include "engine/connection/Certificate.h"

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509.h>
#include <openssl/x509v3.h>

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

void expect(bool success) {
  if (!success) throw std::runtime_error("No certificate could be made");
}

/// Returns the first certificate of the chain, which is the server's own.
X509Pointer ownOf(const Certificate& certificate) {
  const Buffer chain(BIO_new_mem_buf(certificate.Chain.data(), static_cast<int>(certificate.Chain.size())));
  X509Pointer first(PEM_read_bio_X509(chain.get(), nullptr, nullptr, nullptr));
  if (!first) throw std::runtime_error("The certificate can't be read");
  return first;
}

std::string textOf(const Buffer& buffer) {
  char* text = nullptr;
  const long size = BIO_get_mem_data(buffer.get(), &text);
  return {text, static_cast<size_t>(size)};
}

}  // namespace

Certificate MakeCertificate() {
  const Key key(EVP_EC_gen("P-256"));
  const X509Pointer certificate(X509_new());
  expect(key && certificate);
  X509_set_version(certificate.get(), X509_VERSION_3);
  ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
  // The certificate is valid since yesterday, so that devices accept it whose clock is a day slow.
  X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -24L * 60 * 60);
  X509_gmtime_adj(X509_getm_notAfter(certificate.get()), Life);
  auto* const name = X509_get_subject_name(certificate.get());
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("Tolvarine"), -1, -1, 0);
  X509_set_issuer_name(certificate.get(), name);
  X509_set_pubkey(certificate.get(), key.get());
  expect(X509_sign(certificate.get(), key.get(), EVP_sha256()) != 0);

  const Buffer chain(BIO_new(BIO_s_mem()));
  const Buffer secret(BIO_new(BIO_s_mem()));
  expect(PEM_write_bio_X509(chain.get(), certificate.get()) == 1);
  expect(PEM_write_bio_PrivateKey(secret.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr) == 1);
  return {textOf(chain), textOf(secret)};
}

std::string HostOf(const Certificate& certificate) {
  const auto own = ownOf(certificate);
  if (X509_get_extension_flags(own.get()) & EXFLAG_SS) return {};
  using Names = std::unique_ptr<GENERAL_NAMES, Freed<GENERAL_NAMES_free>>;
  const Names names(static_cast<GENERAL_NAMES*>(X509_get_ext_d2i(own.get(), NID_subject_alt_name, nullptr, nullptr)));
  for (int i = 0; i < sk_GENERAL_NAME_num(names.get()); ++i) {
    int type = 0;
    const auto* value =
        static_cast<ASN1_STRING*>(GENERAL_NAME_get0_value(sk_GENERAL_NAME_value(names.get(), i), &type));
    if (type != GEN_DNS) continue;
    const std::string host(reinterpret_cast<const char*>(ASN1_STRING_get0_data(value)),
                           static_cast<size_t>(ASN1_STRING_length(value)));
    if (!host.starts_with('*')) return host;
  }
  return {};
}

bool IsExpired(const Certificate& certificate) {
  return X509_cmp_current_time(X509_get0_notAfter(ownOf(certificate).get())) < 0;
}

std::string MarkOf(const Certificate& certificate) {
  return MarkOf(*ownOf(certificate));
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
