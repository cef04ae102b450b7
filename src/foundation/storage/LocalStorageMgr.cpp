/*
 * Turns saves, loads and removals into operations on one queue, so that files are touched in the
 * order of the calls. Asynchronous calls leave the work to a worker, while the blocking ones work
 * the queue off on the calling thread, including what was queued before them. Subscribers, kept by
 * the id of their object, feed the same queue through their save callbacks.
 */
#include "foundation/storage/LocalStorageMgr.h"

#include "engine/base/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Worker.h"
#include "foundation/storage/LocalStorageSubscriber.h"
#include "foundation/storage/RecordFiles.h"

#include <boost/core/demangle.hpp>

#include <deque>
#include <future>
#include <mutex>

namespace Corvelle::LocalStorage
{

// Operations on the files, done one at a time and in order by whichever thread gets to them: a worker, or the main thread when it cannot
// wait for one.
class LocalStorageMgr::Backlog : public std::enable_shared_from_this<Backlog>
{
public:
    using Operation = std::function<void(RecordFiles&)>;

    Task<> Add(Operation operation)
    {
        // The push happens while the lambda is built, on the calling thread, so the order is fixed
        // before a worker starts. The shared pointer keeps the queue alive if the manager ends
        // first.
        return RunOnWorker(
            [self = shared_from_this(), outcome = Push(std::move(operation))]() mutable
            {
                self->WorkOff();
                // Another thread may have run the operation already. Either way it has finished
                // once WorkOff returns, and get rethrows its failure to whoever awaits the task.
                outcome.get();
            });
    }

    void AddAndWait(Operation operation)
    {
        auto outcome = Push(std::move(operation));
        WorkOff();
        outcome.get();
    }

    void WorkOff()
    {
        // Held for the whole run, so a second caller waits until the operation in progress is
        // done. The entries have their own mutex, so pushing never waits for the disk. An
        // operation must not call WorkOff or AddAndWait itself: this lock is not recursive.
        std::scoped_lock const lock(m_filesMutex);
        while (auto next = Pop())
            (*next)(m_files);
    }

private:
    using Entry = std::packaged_task<void(RecordFiles&)>;

    std::future<void> Push(Operation operation)
    {
        std::scoped_lock const lock(m_entriesMutex);
        return m_entries.emplace_back(std::move(operation)).get_future();
    }

    std::optional<Entry> Pop()
    {
        std::scoped_lock const lock(m_entriesMutex);
        if (m_entries.empty())
            return std::nullopt;
        auto first = std::move(m_entries.front());
        m_entries.pop_front();
        return first;
    }

    std::mutex m_entriesMutex;
    std::deque<Entry> m_entries;
    std::mutex m_filesMutex;
    RecordFiles m_files{Paths::Data()};
};

LocalStorageMgr::LocalStorageMgr()
    : m_backlog(std::make_shared<Backlog>())
{
}

LocalStorageMgr::~LocalStorageMgr()
{
    m_backlog->WorkOff();
}

// Without the namespace, so that a record class may move.
std::string LocalStorageMgr::TypeName(std::type_info const& type)
{
    auto const name = boost::core::demangle(type.name());
    // Searching back from the first "<" spares the namespaces of template arguments: "A::B<C::D>"
    // gives "B<C::D>". Without a "<" the search starts at the end.
    auto const colon = name.rfind(':', name.find('<'));
    return colon == std::string::npos ? name : name.substr(colon + 1);
}

Task<> LocalStorageMgr::WriteAsync(std::string fileName, std::string typeName, Record record)
{
    return m_backlog->Add([fileName = std::move(fileName), typeName = std::move(typeName), record = std::move(record)](RecordFiles& files)
        { files.Write(fileName, typeName, record()); });
}

void LocalStorageMgr::WriteNow(std::string const& fileName, std::string const& typeName, Json record)
{
    m_backlog->AddAndWait([&](RecordFiles& files) { files.Write(fileName, typeName, std::move(record)); });
}

// The failure is logged where it happens: when the program ends, no frame is left to bring it back.
void LocalStorageMgr::StartWrite(std::string fileName, std::string typeName, Record record)
{
    Run(m_backlog->Add(
        [fileName = std::move(fileName), typeName = std::move(typeName), record = std::move(record)](RecordFiles& files)
        {
            try
            {
                files.Write(fileName, typeName, record());
            }
            catch (std::exception const& error)
            {
                Log::Error("a record is not saved: {}", error.what());
            }
        }));
}

Task<> LocalStorageMgr::ReadAsync(std::string fileName, std::string typeName, std::function<void(Json const&)> reader)
{
    return m_backlog->Add(
        [=](RecordFiles& files)
        {
            // With an empty name the reader is not called, so a load yields nothing instead of an
            // error.
            if (!fileName.empty())
                files.Read(fileName, typeName, reader);
        });
}

void LocalStorageMgr::Remove(std::string const& fileName)
{
    if (!fileName.empty())
        m_backlog->AddAndWait([&](RecordFiles const& files) { files.Remove(fileName); });
}

int64_t LocalStorageMgr::GetLastSaveAt(std::string const& fileName)
{
    int64_t time = 0;
    if (!fileName.empty())
        m_backlog->AddAndWait([&](RecordFiles& files) { time = files.LastWriteTime(fileName); });
    return time;
}

void LocalStorageMgr::Attach(SceneObject& attachObject, Callback<> save, float autoSaveIntervalSeconds)
{
    // Drops the entries whose subscriber has ended, since nothing else clears them when an object
    // goes away.
    std::erase_if(m_subscriberDic, [](auto const& entry) { return !entry.second; });
    auto const subscriber = attachObject.GetOrAdd<LocalStorageSubscriber>();
    subscriber->Set(std::move(save), autoSaveIntervalSeconds);
    m_subscriberDic[attachObject.InstanceId()] = subscriber;
}

void LocalStorageMgr::Unsubscribe(Ref<SceneObject> const& attachObject)
{
    if (!attachObject)
        return;
    if (auto const entry = m_subscriberDic.extract(attachObject->InstanceId()); entry && entry.mapped())
        entry.mapped()->Destroy();
}

void LocalStorageMgr::SaveAll()
{
    // Walks a copy, because a save callback may subscribe or unsubscribe and so change the map. A
    // failure is caught per record, so the rest are still saved.
    for (auto const& [id, subscriber] : std::map(m_subscriberDic))
    {
        try
        {
            if (subscriber)
                subscriber->Save();
        }
        catch (std::exception const& error)
        {
            Log::Error("a record is not saved: {}", error.what());
        }
    }
    m_backlog->WorkOff();
}

}
