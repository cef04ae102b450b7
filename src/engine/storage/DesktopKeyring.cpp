/*
 * Keeps secrets in the desktop's secret service through the blocking calls of libsecret. An entry
 * is found by its name, which is stored as the single attribute of the schema. The calls share one
 * cancellable, and their errors become exceptions in ThrowIfSet.
 */
#include "engine/storage/Keyring.h"

#include "engine/base/Guards.h"

#include <libsecret/secret.h>

#include <stdexcept>

namespace Trellis
{

namespace
{

constexpr auto entryAttribute = "entry";

// A keyring that has not been unlocked yet finds its entries only without the name of their schema.
SecretSchema const schema = {.name = "app.plumvine.Secret",
    .flags = SECRET_SCHEMA_DONT_MATCH_NAME,
    .attributes = {{entryAttribute, SECRET_SCHEMA_ATTRIBUTE_STRING}}};

void ThrowIfSet(GError* error)
{
    if (!error)
        return;
    auto const release = Finally([error] { g_error_free(error); });
    // The exception copies the message before the guard frees the error.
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
        // A null secret without an error means that there is no such entry. The text is copied
        // before the guard frees it.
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
        // This search also asks to unlock all matches, because clearing passes over locked ones. A
        // name without an entry counts as erased.
        if (!HasEntry(name, SECRET_SEARCH_ALL | SECRET_SEARCH_UNLOCK))
            return;
        GError* error = nullptr;
        secret_password_clear_sync(&schema, m_closing.get(), &error, entryAttribute, name.c_str(), nullptr);
        ThrowIfSet(error);
        // A locked entry is passed over without an error.
        if (HasEntry(name, SECRET_SEARCH_NONE))
            throw std::runtime_error("it stays locked");
    }

    // Ends a call that is waiting on another thread. The cancellable is not reset afterwards, so
    // later calls fail and throw as well.
    void Close() override { g_cancellable_cancel(m_closing.get()); }

private:
    bool HasEntry(std::string const& name, int flags)
    {
        GError* error = nullptr;
        auto* const entries = secret_password_search_sync(
            &schema, static_cast<SecretSearchFlags>(flags), m_closing.get(), &error, entryAttribute, name.c_str(), nullptr);
        // The list and the references to its items belong to the caller, so both are released,
        // also when ThrowIfSet throws.
        auto const release = Finally([entries] { g_list_free_full(entries, g_object_unref); });
        ThrowIfSet(error);
        // An empty GList is a null pointer, so the pointer itself is the answer.
        return entries;
    }

    std::unique_ptr<GCancellable, void (*)(gpointer)> m_closing{g_cancellable_new(), g_object_unref};
};

}

std::shared_ptr<Keyring> MakeDesktopKeyring()
{
    return std::make_shared<DesktopKeyring>();
}

}
