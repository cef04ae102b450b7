#include "workshop/editor/script/ScriptStore.h"

#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "engine/objects/SceneObject.h"
#include "engine/storage/Files.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/workshop/editor/Lines.h"

#include <gmock/gmock.h>

#include <random>

namespace Plumvine::Workshop::Testing
{

using namespace Trellis::Testing;
using LocalStorage::LocalStorageMgr;
using Entries = List<ManagedEpisodeScriptModel>;

namespace
{

// Keeps a chain of lines by the server's rules, without its cost of a request.
class ChainServer final : public Network::IWorkshopEpisodeScriptRepository
{
public:
    enum class Reply
    {
        Arrives,
        Lost,
        Refused,
    };

    Reply NextReply = Reply::Arrives;
    int Requests = 0;
    int64_t UpdatedAt = 0;
    std::vector<IEpisodeScriptModel> Lines;

    Entries Chain() const
    {
        std::vector<ManagedEpisodeScriptModel> chain;
        for (size_t i = 0; i < Lines.size(); ++i)
            chain.push_back({EpisodeScriptState::NONE, Lines[i], i + 1 < Lines.size() ? Lines[i + 1].OrderId() : -1});
        return chain;
    }

    void InsertElsewhere(size_t index, std::string text)
    {
        auto const orderId = std::ranges::max_element(Lines, {}, &IEpisodeScriptModel::OrderId)->OrderId() + 1;
        Lines.insert(Lines.begin() + static_cast<ptrdiff_t>(index), NarrationScriptModel{++m_lastScriptId, orderId, 101, std::move(text)});
        Stamp();
    }

    Task<Result<Network::WorkshopScripts>> GetScripts(int64_t) override { co_return Ok(Network::WorkshopScripts{UpdatedAt, 0, Chain()}); }

    Task<Result<Entries>> UpdateScripts(int64_t, int64_t, Entries changes) override
    {
        ++Requests;
        co_await Frame::Next();
        auto const reply = std::exchange(NextReply, Reply::Arrives);
        if (reply == Reply::Refused || !Apply(changes) || reply == Reply::Lost)
            co_return Error();
        co_return Ok(Chain());
    }

private:
    bool Apply(Entries const& changes)
    {
        auto chain = Chain().Items();
        for (auto change : changes)
        {
            auto const isSame = [&](auto const& entry) { return entry.Script->ScriptId() == change.Script->ScriptId(); };
            if (change.State == EpisodeScriptState::ADDED)
                change.Script = EpisodeScriptUtility::With(*change.Script, ++m_lastScriptId);
            else if (std::erase_if(chain, isSame) == 0)
                return false;
            if (change.State != EpisodeScriptState::DELETED)
                chain.push_back(change);
        }
        std::vector<IEpisodeScriptModel> lines;
        for (int64_t orderId = 0; orderId != -1;)
        {
            auto const hasIt = [&](auto const& one) { return one.Script->OrderId() == orderId; };
            if (std::ranges::count_if(chain, hasIt) != 1)
                return false;
            auto const entry = std::ranges::find_if(chain, hasIt);
            lines.push_back(*entry->Script);
            orderId = entry->NextOrderId;
            chain.erase(entry);
        }
        if (!chain.empty())
            return false;
        Lines = lines;
        Stamp();
        return true;
    }

    // Drafts before and after a change are a second apart from it, however fast the machine is.
    void Stamp()
    {
        AdvanceWallClock(TimeSpan::FromSeconds(1));
        UpdatedAt = DateTimeOffset::UtcNow().ToUnixTimeMilliseconds();
        AdvanceWallClock(TimeSpan::FromSeconds(1));
    }

    int64_t m_lastScriptId = 1000;
};

using enum ChainServer::Reply;

class ScriptStoreTest : public testing::Test
{
protected:
    ScriptStoreTest() { Begin("bg a b"); }

    void Begin(std::string const& words)
    {
        ++m_episodeId;
        m_server->Lines = SavedLines(words);
        Open();
    }

    // The former editor writes nothing more, as when the app is killed.
    void Open()
    {
        m_document = Make<ScriptDocument>();
        m_store = Make<ScriptStore>(m_document, m_workshop, m_storage, "me", m_episodeId);
        auto const isNewer = m_storage->GetLastSaveAt(m_store->Filename()) > m_server->UpdatedAt;
        auto const draft = isNewer ? Await(m_storage->LoadAsync<LocalEpisodeModel>(m_store->Filename())) : std::nullopt;
        m_store->LoadScripts(m_server->Chain(), draft, draft ? draft->CursorPosition : 0);
        m_store->StartAutosave(*m_node);
    }

    void Reopen()
    {
        ASSERT_TRUE(Await(m_store->SaveLocalData()));
        Open();
    }

    bool Save(ChainServer::Reply reply = Arrives)
    {
        m_server->NextReply = reply;
        return Await(m_store->SaveData({})) == SetScriptsResult::Ok;
    }

    bool HasDraft() const { return m_storage->GetLastSaveAt(m_store->Filename()) != 0; }

    Owned<ChainServer> m_server = Make<ChainServer>();
    Owned<Services::AccountService> m_account = Make<Services::AccountService>(nullptr, nullptr);
    Owned<Services::WorkshopService> m_workshop = Make<Services::WorkshopService>(nullptr, nullptr, m_server, m_account);
    Owned<LocalStorageMgr> m_storage = Make<LocalStorageMgr>();
    Ref<SceneObject> m_node = SceneObject::Create("Editor");
    int64_t m_episodeId = 0;
    Owned<ScriptDocument> m_document;
    Owned<ScriptStore> m_store;
};

// The model is the plain list of the texts that the author has before them, with "|" for the cursor.
class RandomSessions : public ScriptStoreTest
{
protected:
    using Texts = std::vector<std::string>;

    void Play(unsigned seed, int steps)
    {
        m_random.seed(seed);
        m_theirs.clear();
        Begin("bg a b c");
        Adopt();
        m_deleted.reset();
        for (int step = 0; step < steps && !HasFailure(); ++step)
        {
            SCOPED_TRACE(fmt::format("seed {}, step {}", seed, step));
            Pick(10) < 6 ? Edit() : Keep();
            ASSERT_EQ(TextsOf(m_document->Items()), m_model);
        }
    }

private:
    static Texts TextsOf(std::vector<IEpisodeScriptModel> const& items)
    {
        Texts texts(items.size());
        std::ranges::transform(items, texts.begin(), WordOf);
        return texts;
    }

    static Texts WithoutCursor(Texts texts)
    {
        std::erase(texts, "|");
        return texts;
    }

    int Pick(int count) { return static_cast<int>(m_random() % static_cast<unsigned>(count)); }
    int PickRow() { return 1 + Pick(m_document->Count() - 1); }
    std::string NewText() { return "t" + std::to_string(++m_textCount); }

    void Edit()
    {
        auto const index = PickRow();
        auto const row = m_model.begin() + index;
        auto const act = Pick(6);
        if (act == 0 && m_deleted)
        {
            m_model.insert(m_model.begin() + std::min(m_deleted->first, m_document->Count()), m_deleted->second);
            m_document->Restore();
        }
        else if (act == 1 && *row != "|")
        {
            m_deleted = {index, *row};
            m_theirs.erase(*row);
            m_model.erase(row);
            m_document->Remove(index);
            return;
        }
        else if (act == 2 && *row != "|")
        {
            // A second edit of a line takes the first one back.
            m_theirs.erase(*row);
            *row = row->ends_with('!') ? row->substr(0, row->size() - 1) : *row + "!";
            m_document->SetText(m_document->At(index)->OrderId(), *row);
        }
        else if (act == 3)
        {
            auto const target = PickRow();
            auto const text = *row;
            m_model.erase(row);
            m_model.insert(m_model.begin() + target, text);
            m_document->MoveTo(index, target);
        }
        else
        {
            m_document->Insert(m_document->CursorIndex(), Unsaved(-1, *m_model.insert(std::ranges::find(m_model, "|"), NewText())));
        }
        m_deleted.reset();
    }

    void Keep()
    {
        auto const act = Pick(9);
        if (act <= 3)
        {
            TrySave(act == 0 ? Refused : act == 1 ? Lost : Arrives);
        }
        else if (act == 4)
        {
            m_storage->SaveAll();
            m_kept = m_model;
        }
        else if (act == 5)
        {
            auto const text = NewText();
            m_server->InsertElsewhere(1 + Pick(static_cast<int>(m_server->Lines.size())), text);
            m_theirs.insert(text);
            m_mayDiffer = true;
            m_kept.reset(); // The draft is older than the server's lines now.
        }
        else
        {
            auto const isKill = act == 6 && m_kept;
            auto const expected = isKill ? *m_kept : m_model;
            isKill ? Open() : Reopen();
            ExpectKept(expected);
            m_deleted.reset();
        }
    }

    void TrySave(ChainServer::Reply reply)
    {
        auto const requests = m_server->Requests;
        if (Save(reply))
        {
            auto const hasAsked = m_server->Requests > requests;
            if (hasAsked)
                EXPECT_EQ(m_server->Lines, m_document->Lines());
            hasAsked ? ExpectKept(m_model) : void(m_kept = m_model);
            EXPECT_FALSE(HasDraft());
        }
        else if (m_server->Requests > requests)
        {
            EXPECT_TRUE(reply != Arrives || m_mayDiffer);
            m_mayDiffer |= reply == Lost;
            m_kept = m_model;
        }
    }

    // Exactly these lines; where the server may differ from what the editor knows, these in their order and perhaps more.
    void ExpectKept(Texts const& expected)
    {
        auto const lines = TextsOf(m_document->Lines());
        auto const wanted = WithoutCursor(expected);
        auto next = wanted.begin();
        for (auto const& text : lines)
            next += next != wanted.end() && *next == text ? 1 : 0;
        EXPECT_TRUE(m_mayDiffer ? next == wanted.end() : lines == wanted)
            << fmt::format("wanted: {}\nfound: {}", fmt::join(wanted, " "), fmt::join(lines, " "));
        EXPECT_THAT(lines, testing::IsSupersetOf(m_theirs));
        Adopt();
    }

    void Adopt()
    {
        m_kept = m_model = TextsOf(m_document->Items());
        m_mayDiffer = false;
    }

    std::mt19937 m_random;
    int m_textCount = 0;
    Texts m_model;
    std::optional<Texts> m_kept; // What a kill must leave.
    std::optional<std::pair<int, std::string>> m_deleted;
    std::set<std::string> m_theirs; // The lines of the other device that this author has not touched.
    bool m_mayDiffer = false;
};

}

TEST_F(RandomSessions, NoLineIsLost)
{
    for (unsigned seed = 1; seed <= 30 && !HasFailure(); ++seed)
        Play(seed, 60);
}

TEST_F(ScriptStoreTest, ACursorMoveIsSavedWithoutTheServer)
{
    EXPECT_FALSE(Save());
    m_document->MoveTo(1, 3);
    EXPECT_TRUE(Save());
    EXPECT_EQ(m_server->Requests, 0);
    EXPECT_EQ(Words(m_document->Items()), "bg a b |");
    EXPECT_FALSE(m_document->Modified().Value());
}

TEST_F(ScriptStoreTest, ASecondSaveDoesNotSendTheLinesAgain)
{
    m_document->Insert(1, Unsaved(-1, "x"));
    auto first = m_store->SaveData({});
    EXPECT_FALSE(Save());
    EXPECT_EQ(Await(std::move(first)), SetScriptsResult::Ok);
    EXPECT_EQ(m_server->Requests, 1);
}

TEST_F(ScriptStoreTest, WhatIsTakenBackAfterALostReplyReachesTheServer)
{
    m_document->SetText(1, "A");
    Save(Lost);
    m_document->SetText(1, "a");
    EXPECT_TRUE(Save());
    EXPECT_EQ(Words(m_server->Lines), "bg a b");
}

TEST_F(ScriptStoreTest, ADraftThatHoldsNothingNewLeavesNothingToSave)
{
    m_document->Insert(1, Unsaved(-1, "x"));
    Save(Lost);
    Reopen();
    EXPECT_EQ(Words(m_document->Items()), "bg x | a b");
    EXPECT_FALSE(m_document->Modified().Value());
}

TEST_F(ScriptStoreTest, TheAutosaveTakesTheTextThatIsBeingTyped)
{
    m_store->WillWriteDraft.Connect(m_store.Get(), [&] { m_document->SetText(1, "typed"); });
    StepSeconds(179);
    EXPECT_FALSE(HasDraft());
    StepSeconds(2);
    Open();
    EXPECT_EQ(Words(m_document->Lines()), "bg typed b");
}

TEST_F(ScriptStoreTest, ASaveTakesTheTextThatIsBeingTyped)
{
    m_document->SetText(2, "B");
    m_store->WillWriteDraft.Connect(m_store.Get(), [&] { m_document->SetText(1, "typed"); });
    EXPECT_TRUE(Save());
    EXPECT_EQ(Words(m_server->Lines), "bg typed B");
}

TEST_F(ScriptStoreTest, ADraftThatWasRejectedOrNotReadStays)
{
    LogCapture const log;
    m_storage->Save(m_store->Filename(), LocalEpisodeModel{m_episodeId, 0, {{EpisodeScriptState::ADDED, Unsaved(8, "x"), 0}}, {}});
    Open();
    EXPECT_EQ(Words(m_document->Lines()), "bg a b");
    Reopen();
    EXPECT_TRUE(HasDraft());

    Files::Write(Paths::Data() / (m_store->Filename() + ".dat"), AsBytes("no draft at all"));
    Open();
    EXPECT_EQ(Words(m_document->Lines()), "bg a b");
    Reopen();
    EXPECT_TRUE(HasDraft());
}

TEST_F(ScriptStoreTest, ADraftThatCannotBeWrittenSaysSoAndKeepsNoSaveFromTheServer)
{
    LogCapture const log;
    std::filesystem::create_directories(Paths::Data() / (m_store->Filename() + ".dat.new") / "in-the-way");
    m_document->SetText(1, "A");
    EXPECT_FALSE(Await(m_store->SaveLocalData()));
    EXPECT_TRUE(Save());
    EXPECT_EQ(Words(m_server->Lines), "bg A b");
}

TEST_F(ScriptStoreTest, WithoutLocalStorageThereIsNoDraft)
{
    AppSettings::SetUseLocalStorage(false);
    Open();
    m_document->SetText(1, "A");
    m_storage->SaveAll();
    Save(Refused);
    Reopen();
    EXPECT_FALSE(HasDraft());
}

TEST_F(ScriptStoreTest, AnEmptyScriptIsNotLoaded)
{
    EXPECT_EQ(m_store->LoadScripts({}, std::nullopt, 0), SetScriptsResult::EmptyScripts);
}

}
