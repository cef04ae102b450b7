#include "engine/storage/Preferences.h"

#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/json/Json.h"
#include "engine/storage/Files.h"

namespace Trellis::Preferences
{

namespace
{

class Store
{
public:
    Store()
    {
        try
        {
            if (auto const bytes = Files::ReadIfExists(m_path))
                m_values.update(ParseJson(AsText(*bytes)));
        }
        catch (std::exception const& error)
        {
            Log::Warning("the preferences in {} cannot be read and start afresh: {}", m_path.string(), error.what());
        }
    }

    Store(Store const&) = delete;
    Store& operator=(Store const&) = delete;
    ~Store() { Save(); }

    Json Get(std::string_view key) const
    {
        auto const found = m_values.find(key);
        return found == m_values.end() ? Json() : *found;
    }

    std::vector<std::string> Keys() const
    {
        std::vector<std::string> keys;
        for (auto const& member : m_values.items())
            keys.push_back(member.key());
        return keys;
    }

    void Set(std::string_view key, Json value)
    {
        if (auto const old = Get(key); old == value && old.is_number_float() == value.is_number_float())
            return;
        if (value.is_null())
            m_values.erase(std::string(key));
        else
            m_values[std::string(key)] = std::move(value);
        m_hasChanges = true;
    }

    void Save()
    {
        if (!m_hasChanges)
            return;
        try
        {
            Files::WriteText(m_path, ToIndentedText(m_values));
            m_hasChanges = false;
        }
        catch (FileError const& error)
        {
            Log::Error("the preferences are not saved: {}", error.what());
        }
    }

private:
    Path m_path = Paths::Data() / "preferences.json";
    Json m_values = Json::object();
    bool m_hasChanges = false;
};

}

int GetInt(std::string_view key, int fallback)
{
    auto const value = Singleton<Store>().Get(key);
    return value.is_number_integer() ? value.get<int>() : fallback;
}

float GetFloat(std::string_view key, float fallback)
{
    auto const value = Singleton<Store>().Get(key);
    return value.is_number_float() ? value.get<float>() : fallback;
}

std::string GetString(std::string_view key, std::string_view fallback)
{
    auto const value = Singleton<Store>().Get(key);
    return value.is_string() ? value.get<std::string>() : std::string(fallback);
}

void SetInt(std::string_view key, int value)
{
    Singleton<Store>().Set(key, value);
}

void SetFloat(std::string_view key, float value)
{
    Singleton<Store>().Set(key, value);
}

void SetString(std::string_view key, std::string_view value)
{
    Singleton<Store>().Set(key, value);
}

bool HasKey(std::string_view key)
{
    return !Singleton<Store>().Get(key).is_null();
}

void DeleteKey(std::string_view key)
{
    Singleton<Store>().Set(key, nullptr);
}

void DeleteKeysStartingWith(std::string_view prefix)
{
    for (auto const& key : Singleton<Store>().Keys())
    {
        if (key.starts_with(prefix))
            DeleteKey(key);
    }
}

void Save()
{
    Singleton<Store>().Save();
}

}
