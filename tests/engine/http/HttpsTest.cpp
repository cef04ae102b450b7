/*
 * Checks the client's certificate and redirect rules over real TLS. Each server makes its own
 * certificate, listens on a free loopback port and echoes the request it received, so a test can
 * read from the body what the client sent. TrustOnly has to be given a server's certificate before
 * a request to it can succeed, and it applies to the client as a whole, not to one request.
 */
#include "engine/http/HttpClient.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/ScriptedServer.h"

#include <gmock/gmock.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>

#include <csignal>
#include <netinet/in.h>
#include <unistd.h>

namespace Trellis::Testing
{

using testing::HasSubstr;

namespace
{

// The deleter is a plain function pointer, so each use has to name the matching OpenSSL free
// function.
template<class T>
using Held = std::unique_ptr<T, void (*)(T*)>;

// Has a fresh self-signed certificate for one name, and answers each request with the given head and the request as the body.
class TlsEcho
{
public:
    // The thread starts last, because it uses the certificate, the listening socket and the head
    // without any lock.
    explicit TlsEcho(std::string const& certifiedName, std::string head = "HTTP/1.1 200 OK")
        : m_head(std::move(head))
    {
        Certify(certifiedName);
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        auto* const anyAddress = reinterpret_cast<sockaddr*>(&address);
        // The port was left at zero, so bind picks a free one and getsockname writes it back for
        // the address below.
        if (bind(m_listener, anyAddress, size) != 0 || listen(m_listener, 1) != 0 || getsockname(m_listener, anyAddress, &size) != 0)
            throw std::runtime_error("cannot listen on the loopback interface");
        Address = "https://localhost:" + std::to_string(ntohs(address.sin_port));
        m_thread = std::thread([this] { Serve(); });
    }

    ~TlsEcho()
    {
        // Shutting the listener down makes the blocked accept4 fail, which ends the loop in Serve.
        // Closing waits until the thread has joined, so the descriptor cannot be reused while it
        // is still being accepted on.
        shutdown(m_listener, SHUT_RDWR);
        m_thread.join();
        close(m_listener);
    }

    HttpResponse Get() const { return Await(HttpClient::SendAsync({.Address = Address + "/novel"})); }

    std::string Address;
    std::string Certificate;

private:
    void Certify(std::string const& name)
    {
        Held<EVP_PKEY> const key(EVP_EC_gen("P-256"), EVP_PKEY_free);
        Held<X509> const certificate(X509_new(), X509_free);
        // This points into the certificate and must not be freed separately. Using it as the
        // issuer too is what makes the certificate self-signed.
        auto* const subject = X509_get_subject_name(certificate.get());
        X509_NAME_add_entry_by_txt(subject, "CN", MBSTRING_ASC, reinterpret_cast<unsigned char const*>(name.c_str()), -1, -1, 0);
        X509_set_issuer_name(certificate.get(), subject);
        // Valid from a minute ago for an hour, so a small difference between clocks does not
        // matter.
        X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -60);
        X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
        X509_set_pubkey(certificate.get(), key.get());
        X509_sign(certificate.get(), key.get(), EVP_sha256());
        // The context takes its own references to certificate and key, so both may be released
        // when this method returns.
        SSL_CTX_use_certificate(m_context.get(), certificate.get());
        SSL_CTX_use_PrivateKey(m_context.get(), key.get());

        Held<BIO> const text(BIO_new(BIO_s_mem()), BIO_free_all);
        PEM_write_bio_X509(text.get(), certificate.get());
        // Sized to the bytes waiting in the memory buffer, so the PEM text is read whole and
        // without a terminator.
        Certificate.resize(BIO_ctrl_pending(text.get()));
        BIO_read(text.get(), Certificate.data(), static_cast<int>(Certificate.size()));
    }

    void Serve() const
    {
        // Writing to a client that has refused the certificate must not end the process.
        sigset_t signals;
        sigemptyset(&signals);
        sigaddset(&signals, SIGPIPE);
        // The signal goes to the thread that writes, so blocking it in this one is enough, and the
        // failed write just returns an error.
        pthread_sigmask(SIG_BLOCK, &signals, nullptr);

        // The close stands in the loop's step so that continue reaches it as well. By then the TLS
        // object of that round has already been destroyed.
        for (int connection = 0; (connection = accept4(m_listener, nullptr, nullptr, SOCK_CLOEXEC)) >= 0; close(connection))
        {
            Held<SSL> const tls(SSL_new(m_context.get()), SSL_free);
            SSL_set_fd(tls.get(), connection);
            std::string request(4096, ' ');
            size_t size = 0;
            if (SSL_accept(tls.get()) != 1 || SSL_read_ex(tls.get(), request.data(), request.size(), &size) != 1)
                continue;
            auto const reply
                = m_head + "\r\nConnection: close\r\nContent-Length: " + std::to_string(size) + "\r\n\r\n" + request.substr(0, size);
            SSL_write_ex(tls.get(), reply.data(), reply.size(), &size);
        }
    }

    std::string m_head;
    Held<SSL_CTX> m_context{SSL_CTX_new(TLS_server_method()), SSL_CTX_free};
    int m_listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::thread m_thread;
};

}

TEST(Https, NeedsATrustedCertificateForTheVeryHost)
{
    TlsEcho const server("localhost");
    // The name matches, but nothing vouches for a self-signed certificate until it is handed to
    // TrustOnly.
    EXPECT_THAT(server.Get().Error, HasSubstr("certificate"));
    HttpClient::TrustOnly(server.Certificate);
    EXPECT_THAT(AsText(server.Get().Body), HasSubstr("GET /novel"));

    TlsEcho const impostor("example.com");
    HttpClient::TrustOnly(impostor.Certificate);
    // The certificate itself is accepted here; it fails because it names example.com while the
    // address says localhost.
    EXPECT_THAT(impostor.Get().Error, HasSubstr("does not match"));
}

TEST(Https, KeepsItsSecureCookiesAndIsNeverRedirectedToHttp)
{
    ScriptedServer const plain;
    // The head stops without a line break, since Serve adds one before its own headers.
    TlsEcho const server("localhost", "HTTP/1.1 302 Found\r\nSet-Cookie: REFRESH=secret; Secure\r\nLocation: " + plain.Address("/"));
    HttpClient::TrustOnly(server.Certificate);

    // The redirect comes back as the response itself instead of being followed, and it leaves the
    // Secure cookie in the jar.
    EXPECT_EQ(server.Get().Status, 302);
    // The echoed second request proves that the cookie is sent back over HTTPS.
    EXPECT_THAT(AsText(server.Get().Body), HasSubstr("Cookie: REFRESH=secret"));
    EXPECT_THAT(plain.RequestLines(), testing::IsEmpty());
}

}
