#pragma once

#include "core/Optional.h"
#include "engine/json/Serialize.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

#include <functional>
#include <map>
#include <string>
#include <typeinfo>

namespace Trellis
{
class SceneObject;
}

namespace Corvelle::LocalStorage
{

class LocalStorageSubscriber;

// Keeps records, such as drafts, enciphered in the data folder, each with a backup of its previous version. A record is any value that
// goes to JSON and back; the file names its class, so renaming that class makes older files unreadable.
// A record is written out and its files are touched on a worker, in the order of the calls. A save that has started is finished even when
// the program ends.
class LocalStorageMgr : public Object
{
public:
    LocalStorageMgr();
    ~LocalStorageMgr() override;

    template<class T>
    Task<> SaveAsync(std::string fileName, T data)
    {
        return WriteAsync(std::move(fileName), TypeName(typeid(T)), [data = std::move(data)] { return ToJson(data); });
    }

    // Returns when the record is on the disk, so it is for short ones alone.
    template<class T>
    void SaveNow(std::string const& fileName, T const& data)
    {
        WriteNow(fileName, TypeName(typeid(T)), ToJson(data));
    }

    // A failure goes to the log.
    template<class T>
    void Save(std::string fileName, T data, CancellationToken const& token = {})
    {
        if (!token.IsCancelled())
            StartWrite(std::move(fileName), TypeName(typeid(T)), [data = std::move(data)] { return ToJson(data); });
    }

    // Nothing when neither the record nor its backup can be used, and when the token is cancelled.
    template<class T>
    Task<Optional<T>> LoadAsync(std::string fileName, CancellationToken token = {})
    {
        auto const record = std::make_shared<Optional<T>>();
        co_await ReadAsync(std::move(fileName), TypeName(typeid(T)), [record](Json const& json) { record->emplace(FromJson<T>(json)); });
        if (token.IsCancelled())
            co_return std::nullopt;
        co_return std::move(*record);
    }

    // Saves that were started before cannot bring the record back.
    void Remove(std::string const& fileName);

    // In milliseconds from the Unix epoch; 0 when there is no such record.
    int64_t GetLastSaveAt(std::string const& fileName);

    // Saves what the owner's function gives, if anything, at the interval and in SaveAll, until the object or the owner ends. The callback
    // runs when a save has started. An object has one subscription: another replaces it.
    template<class T>
    void Subscribe(SceneObject& attachObject, std::string fileName, Object* owner, std::function<Optional<T>()> func,
        float autoSaveIntervalSeconds, Callback<> callback = {})
    {
        auto save
            = [self = Ref<LocalStorageMgr>(this), fileName = std::move(fileName), func = std::move(func), callback = std::move(callback)]
        {
            if (auto const record = func(); record && self)
            {
                self->Save(fileName, *record);
                callback();
            }
        };
        Attach(attachObject, {owner, std::move(save)}, autoSaveIntervalSeconds);
    }

    void Unsubscribe(Ref<SceneObject> const& attachObject);

    // For pause and quit: returns when every subscribed record, and every save started before, is on the disk.
    void SaveAll();

private:
    class Backlog;

    using Record = std::function<Json()>;

    static std::string TypeName(std::type_info const&);
    Task<> WriteAsync(std::string fileName, std::string typeName, Record);
    void WriteNow(std::string const& fileName, std::string const& typeName, Json record);
    void StartWrite(std::string fileName, std::string typeName, Record);
    Task<> ReadAsync(std::string fileName, std::string typeName, std::function<void(Json const&)> reader);
    void Attach(SceneObject&, Callback<> save, float autoSaveIntervalSeconds);

    std::shared_ptr<Backlog> m_backlog;
    std::map<int64_t, Ref<LocalStorageSubscriber>> m_subscriberDic;
};

}
