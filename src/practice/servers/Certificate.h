#pragma once

#include <openssl/evp.h>
#include <openssl/x509.h>

#include <memory>
#include <string>

namespace korvadia::practice {

// A key and a self-signed certificate for all hosts of a domain, which are created at each start.
class Certificate {
public:
    explicit Certificate(const std::string& domain);

    X509* certificate() const { return _certificate.get(); }
    EVP_PKEY* key() const { return _key.get(); }
    std::string pem() const;

private:
    std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> _key;
    std::unique_ptr<X509, void (*)(X509*)> _certificate;
};

}  // namespace korvadia::practice
