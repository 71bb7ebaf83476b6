/*
 * Creates a new P-256 key and a certificate that it signs itself, and writes the latter as PEM,
 * without the key. The signature covers all other fields, so the constructor must set them before
 * it signs.
 */
#include "practice/servers/Certificate.h"

#include <openssl/ec.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <ctime>
#include <random>
#include <stdexcept>

namespace korvadia::practice {
namespace {

// X509_add_ext adds a copy, at the end for -1, so the extension made here must be freed.
void extend(X509* certificate, int kind, const std::string& value) {
    X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, value.c_str());
    if (!extension) throw std::runtime_error("the certificate cannot hold " + value);
    X509_add_ext(certificate, extension, -1);
    X509_EXTENSION_free(extension);
}

}  // namespace

Certificate::Certificate(const std::string& domain)
    : _key(EVP_EC_gen("P-256"), EVP_PKEY_free), _certificate(X509_new(), X509_free) {
    constexpr long day = 86400;
    X509* certificate = _certificate.get();
    X509_set_version(certificate, X509_VERSION_3);
    // The shift leaves 31 bits, so the serial number is never negative, even where long has 32
    // bits.
    ASN1_INTEGER_set(X509_get_serialNumber(certificate), long(std::random_device()() >> 1));
    // valid from 1970 on, as the client's clock may differ
    ASN1_TIME_set(X509_getm_notBefore(certificate), 0);
    ASN1_TIME_set(X509_getm_notAfter(certificate), std::time(nullptr) + 3650 * day);
    X509_set_pubkey(certificate, _key.get());
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>(domain.c_str()), -1, -1,
                               0);
    // Issuer and subject are equal, as in any self-signed certificate.
    X509_set_issuer_name(certificate, name);
    extend(certificate, NID_basic_constraints, "critical,CA:TRUE");
    // A wildcard stands for one label only: *.domain covers de0.domain but not a.files.domain,
    // which needs its own entry.
    extend(certificate, NID_subject_alt_name,
           "DNS:" + domain + ",DNS:*." + domain + ",DNS:*.files." + domain + ",DNS:localhost,IP:127.0.0.1");
    if (!X509_sign(certificate, _key.get(), EVP_sha256())) throw std::runtime_error("the certificate cannot be signed");
}

std::string Certificate::pem() const {
    const std::unique_ptr<BIO, int (*)(BIO*)> memory(BIO_new(BIO_s_mem()), BIO_free);
    PEM_write_bio_X509(memory.get(), _certificate.get());
    char* text = nullptr;
    const long size = BIO_get_mem_data(memory.get(), &text);
    return {text, std::size_t(size)};
}

}  // namespace korvadia::practice
