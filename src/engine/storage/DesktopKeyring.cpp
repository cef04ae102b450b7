#include "engine/storage/Keyring.h"

#include "engine/base/Guards.h"

#include <libsecret/secret.h>

#include <stdexcept>

namespace Trellis
{

namespace
{

constexpr auto entryAttribute = "entry";

SecretSchema const schema
    = {.name = "app.plumvine.Secret", .flags = SECRET_SCHEMA_NONE, .attributes = {{entryAttribute, SECRET_SCHEMA_ATTRIBUTE_STRING}}};

void ThrowIfSet(GError* error)
{
    if (!error)
        return;
    auto const release = Finally([error] { g_error_free(error); });
    throw std::runtime_error(error->message);
}

class DesktopKeyring final : public Keyring
{
public:
    std::optional<std::string> Read(std::string const& name) override
    {
        GError* error = nullptr;
        auto* const secret = secret_password_lookup_sync(&schema, m_closing.get(), &error, entryAttribute, name.c_str(), nullptr);
        auto const release = Finally([secret] { secret_password_free(secret); });
        ThrowIfSet(error);
        return secret ? std::optional<std::string>(secret) : std::nullopt;
    }

    void Write(std::string const& name, std::string const& secret) override
    {
        GError* error = nullptr;
        secret_password_store_sync(
            &schema, SECRET_COLLECTION_DEFAULT, "Plumvine", secret.c_str(), m_closing.get(), &error, entryAttribute, name.c_str(), nullptr);
        ThrowIfSet(error);
    }

    void Erase(std::string const& name) override
    {
        GError* error = nullptr;
        secret_password_clear_sync(&schema, m_closing.get(), &error, entryAttribute, name.c_str(), nullptr);
        ThrowIfSet(error);
    }

    void Close() override { g_cancellable_cancel(m_closing.get()); }

private:
    std::unique_ptr<GCancellable, void (*)(gpointer)> m_closing{g_cancellable_new(), g_object_unref};
};

}

std::shared_ptr<Keyring> MakeDesktopKeyring()
{
    return std::make_shared<DesktopKeyring>();
}

}
