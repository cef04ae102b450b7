/*
 * Runs the character editor, the library and the library's screen against the fixture's server,
 * which can refuse a coming request, take a changed field as if from another device, and list the
 * requests it got. Share stores characters there, Edit and Open build presenters on the services
 * held by App, and Shown turns a library's list into one string to compare. The character service
 * is reset where a test needs it to read the server afresh.
 */
#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "app/services/SaveLocalData.h"
#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/drawing/Bitmap.h"
#include "screens/common/LocalTextProvider.h"
#include "tests/screens/support/SignedInFixture.h"
#include "ui/UIScene.h"
#include "workshop/characters/edit/CharacterEditScreenParameter.h"
#include "workshop/characters/edit/CharacterEditScreenPresenter.h"
#include "workshop/characters/library/CharacterManagementScreenParameter.h"
#include "workshop/characters/library/CharacterManagementScreenPresenter.h"

namespace Plumvine::Workshop
{

namespace
{

using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;
using namespace Plumvine::Testing;
using Editor = CharacterEditScreenPresenter;
using Library = CharacterManagementScreenPresenter;

constexpr auto female = CharacterGenderType::Female;
constexpr int64_t seoyun = 101;

class CharacterPresenters : public SignedInFixture
{
protected:
    CharacterPresenters()
    {
        SignIn(Sample::yunseul);
        App::Register(Make<Services::SaveLocalData>());
    }

    // Zero as characterId opens the editor for a new character; zero as novelId is for characters
    // outside a novel.
    Owned<Editor> Edit(int64_t novelId, int64_t characterId) { return Make<Editor>(m_parts, m_characters, novelId, characterId); }
    CharacterDraft Draft(CharacterFullName name) const { return {std::move(name), female, ToPartItems(m_parts->GetDefaultParts(female))}; }
    static std::shared_ptr<Texture> Portrait() { return Texture::Create(Bitmap({8, 8}, Color::White())); }
    static Task<std::shared_ptr<Texture>> Portray(CharacterDraft const&) { return Task<std::shared_ptr<Texture>>::Completed(Portrait()); }

    // Each is a day younger than the one before.
    int64_t Share(std::string name, std::string nickname = "", std::shared_ptr<Texture> portrait = nullptr)
    {
        auto const id
            = Await(m_characters->CreateCharacter(0, name, nickname, female, m_parts->GetDefaultParts(female), portrait)).Value()->Id;
        // One day is 86,400,000 milliseconds, so the second Share gets day 2 and the order does
        // not depend on how fast the test runs. The reset lets later reads see the changed date.
        m_server->Set(fmt::format("/characters/{}/createdAt", id), ++m_sharedCount * 86'400'000LL);
        m_characters->Reset();
        return id;
    }

    static Owned<Library> Open(CharacterManagementScreenParameter const& parameter)
    {
        auto library = Make<Library>(Library::Dependencies::OfApp(), parameter);
        EXPECT_TRUE(Await(library->Load()).IsOk());
        return library;
    }

    static std::string Shown(Library const& library)
    {
        std::string names;
        for (auto const& item : library.State()->Items)
        {
            auto const* const character = std::get_if<CharacterItemModel>(&item);
            // Index 0 of the item variant is the narration cell; what is neither that nor a
            // character is the copy cell. A space follows each entry, so expected strings end in
            // one.
            names += character ? (*character)->Name + (*character)->Nickname : item.index() == 0 ? "narration" : "copy";
            names += ' ';
        }
        return names;
    }

    // Both services are fetched before the constructor's body runs, so the base fixture must have
    // registered them by then.
    Ref<Services::CharacterPartService> m_parts = App::Get<Services::CharacterPartService>();
    Ref<Services::CharacterService> m_characters = App::Get<Services::CharacterService>();
    int m_sharedCount = 0;
};

TEST_F(CharacterPresenters, TheEditorOpensOnlyCharactersOfItsNovel)
{
    using enum Editor::FetchCharacterResult;
    EXPECT_EQ(Await(Edit(Sample::rainNovel, seoyun)->FetchCharacter({})), Ok);
    EXPECT_EQ(Await(Edit(CharacterEditScreenParameter::anyNovel, seoyun)->FetchCharacter({})), Ok);
    // The character exists but belongs to a novel, so novel 0 is refused; anyNovel lifts that
    // condition.
    EXPECT_EQ(Await(Edit(0, seoyun)->FetchCharacter({})), Error);
    EXPECT_EQ(Await(Edit(0, 987654)->FetchCharacter({})), Error);
}

TEST_F(CharacterPresenters, TheEditorCreatesOnceAndThenUpdates)
{
    using enum Editor::UpdateCharacterResult;
    auto const editor = Edit(0, 0);
    Await(editor->FetchCharacter({}));
    EXPECT_EQ(Await(editor->UpdateCharacter(Draft({"", "손님"}), nullptr, {})), EmptyName);
    EXPECT_EQ(Await(editor->UpdateCharacter(Draft({"봄", ""}), nullptr, {})), NotRequiredLengthName);
    EXPECT_EQ(Await(editor->UpdateCharacter(Draft({"새봄", "봄"}), nullptr, {})), NotRequiredLengthName);
    // Names are checked before the first request: a missing name, or a name or nickname of one
    // character, is refused locally.
    EXPECT_THAT(m_server.TakeRequests(), IsEmpty());

    // Only an update keeps a colour that the palette lacks.
    auto draft = Draft({"새봄", ""});
    auto const strangeHat = ToPartItems({m_parts->GetPart(1601, -1, DyeingColorSource::Create("123456FF", "654321FF"))}).front();
    draft.Parts = draft.Parts.With([&](auto& parts) { parts.push_back(strangeHat); });
    EXPECT_EQ(Await(editor->UpdateCharacter(draft, nullptr, {})), Ok);
    // Creating replaced the hat's unknown colours with those of the plain part 1601. The same
    // draft saved again, now as an update, keeps them.
    EXPECT_TRUE(editor->State()->Stored.Parts.back().LooksLike(CharacterPartItemModel(m_parts->GetPart(1601))));
    EXPECT_EQ(Await(editor->UpdateCharacter(draft, nullptr, {})), Ok);
    EXPECT_TRUE(LookAlike(editor->State()->Stored.Parts, draft.Parts));
    // Two saves make one POST and one PATCH, since the editor remembers the character it created.
    EXPECT_THAT(m_server.TakeRequests(),
        ElementsAre("GET /workshop/characters", "POST /workshop/character", "GET /workshop/character", "PATCH /workshop/character"));
}

TEST_F(CharacterPresenters, TheEditorSendsWhatTheAuthorHasChangedAndLeavesTheRestToOtherDevices)
{
    using enum Editor::UpdateCharacterResult;
    auto const id = Share("새봄", "봄이", Portrait());
    auto const editor = Edit(0, id);
    Await(editor->FetchCharacter({}));
    auto draft = editor->State()->Stored;
    auto const changeElsewhere
        = [&](char const* field, auto const& value) { m_server->Set(fmt::format("/characters/{}/{}", id, field), value); };

    // The author goes on from the form as it is on view, also when only the portrait was refused.
    changeElsewhere("name", "먼봄");
    draft.FullName.Nickname = "봄비";
    m_server.FailNext("POST /workshop/character/portrait");
    EXPECT_EQ(Await(editor->UpdateCharacter(draft, Portray, {})), Error);
    changeElsewhere("genderType", 1);
    EXPECT_EQ(Await(editor->UpdateCharacter(draft, Portray, {})), Ok);
    // The draft still says 새봄, but the author never touched the name, so 먼봄 from the other device
    // stays. Comparing the draft with freshly stored values on the second try could take 새봄 for an
    // edit and overwrite it.
    EXPECT_EQ(editor->State()->Stored.FullName, (CharacterFullName{"먼봄", "봄비"}));
    EXPECT_EQ(editor->State()->Stored.GenderType, CharacterGenderType::Male);

    draft.FullName.Name = "새봄이";
    draft.Parts = draft.Parts.With([](auto& parts) { parts.pop_back(); });
    EXPECT_EQ(Await(editor->UpdateCharacter(draft, Portray, {})), Ok);
    EXPECT_EQ(editor->State()->Stored.FullName, (CharacterFullName{"새봄이", "봄비"}));
    // The draft was female throughout. The earlier save left the other device's Male alone, but
    // this one, with a new name and one part fewer, writes female back.
    EXPECT_EQ(editor->State()->Stored.GenderType, female);
}

TEST_F(CharacterPresenters, SavingAgainAfterAFailureMakesOneCharacterAndSparesItsNamesake)
{
    using enum Editor::UpdateCharacterResult;
    Share("새봄");
    auto const editor = Edit(0, 0);
    Await(editor->FetchCharacter({}));
    for (auto const* const request : {"GET /workshop/characters", "POST /workshop/character"})
    {
        m_server.FailNext(request);
        EXPECT_EQ(Await(editor->UpdateCharacter(Draft({"새봄", ""}), Portray, {})), Error) << request;
    }

    // Another device makes one of that name before the author tries again.
    Share("새봄");
    m_server.FailNext("POST /workshop/character/portrait");
    // A refused portrait does not fail the save that creates a character, whereas it does fail an
    // update.
    EXPECT_EQ(Await(editor->UpdateCharacter(Draft({"새봄", ""}), Portray, {})), Ok);
    EXPECT_EQ(Await(editor->UpdateCharacter(Draft({"늦봄", ""}), Portray, {})), Ok);

    m_characters->Reset();
    // The editor's single character is now 늦봄, beside the two from Share. A second creation would
    // add an entry, and adopting a namesake would leave one 새봄 too few.
    EXPECT_EQ(Shown(*Open({})), "늦봄 새봄 새봄 ");
}

TEST_F(CharacterPresenters, TheLibrarySearchesAndSortsBehindItsFixedCells)
{
    auto const oldest = Share("mina", "Zed");
    Share("Mina");
    Share("mina", "Abe");
    Share("Bo.", "MINT");
    App::Get<Services::SaveLocalData>()->SaveRecentCharacter(oldest, 0, 7);

    auto const library = Open({.HasNarrationItem = true, .EpisodeId = 7});
    // The character last used in episode 7 leads although it is the oldest; the others run from
    // newest to oldest. Register ignores that use and moves it to the end.
    EXPECT_EQ(Shown(*library), "narration minaZed Bo.MINT minaAbe Mina ");
    library->SetListSortType(CharacterListSortType::Register);
    EXPECT_EQ(Shown(*library), "narration Bo.MINT minaAbe Mina minaZed ");
    library->SetListSortType(CharacterListSortType::Name);
    EXPECT_EQ(Shown(*library), "narration Bo.MINT Mina minaAbe minaZed ");
    // Search ignores case and covers nicknames, so mint finds Bo. The text is taken literally: as
    // a pattern, the dot would match any character and the lone bracket would be invalid. The
    // narration cell stays through each search.
    for (auto const& [text, shown] : std::initializer_list<std::pair<std::string, std::string>>{
             {"MINA", "narration Mina minaAbe minaZed "},
             {"mint", "narration Bo.MINT "},
             {".", "narration Bo.MINT "},
             {"(", "narration "},
         })
    {
        library->SetSearchString(text);
        EXPECT_EQ(Shown(*library), shown);
    }
}

TEST_F(CharacterPresenters, TheSelectionNeverNamesACharacterThatIsGone)
{
    // An id that is not in the list becomes -1, meaning no selection, while 0 is kept as it is.
    EXPECT_EQ(Open({.SelectedCharacterId = 987654})->State()->SelectedCharacterId, -1);
    EXPECT_EQ(Open({.SelectedCharacterId = 0})->State()->SelectedCharacterId, 0);

    auto const first = Share("새봄");
    auto const second = Share("늦봄");
    auto const library = Open({.SelectedCharacterId = first});
    EXPECT_TRUE(Await(library->DeleteCharacter(second, {})).IsOk());
    m_server.FailNext("DELETE /workshop/character");
    EXPECT_FALSE(Await(library->DeleteCharacter(first, {})).IsOk());
    // A refused deletion changes neither list nor selection. Deleting another character leaves the
    // selection alone too; it is cleared once the selected one is gone.
    EXPECT_EQ(std::pair(Shown(*library), library->State()->SelectedCharacterId), std::pair(std::string("새봄 "), first));
    EXPECT_TRUE(Await(library->DeleteCharacter(first, {})).IsOk());
    EXPECT_EQ(library->State()->SelectedCharacterId, -1);
}

TEST_F(CharacterPresenters, CopiesEndAtTheFirstFailureAndHaveRealPortraits)
{
    auto const portrayed = Share("새봄", "", Portrait());
    auto const faceless = Share("늦봄");
    auto const library = Open({.NovelId = Sample::rainNovel});
    auto const portraitOfSelected = [&]
    { return Await(Library::Dependencies::OfApp().Portraits->Fetch(library->State()->SelectedCharacter()->PortraitUrl))->ReadPixels(); };
    library->SetSearchString("봄");

    EXPECT_FALSE(Await(library->ImportCharacters({portrayed, 987654, faceless}, {})).IsOk());
    // Copies are made in order: the first stays, the unknown id ends the run, and faceless is not
    // reached. The search text keeps the novel's other characters out of this list.
    EXPECT_EQ(Shown(*library), "copy 새봄 ");
    EXPECT_EQ(portraitOfSelected().Width(), 8);

    EXPECT_TRUE(Await(library->ImportCharacters({faceless}, {})).IsOk());
    auto const rendered = portraitOfSelected();
    auto const standIn = Await(Library::Dependencies::OfApp().Portraits->Fetch(""))->ReadPixels();
    EXPECT_EQ(rendered.Width(), 256);
    // A source without a portrait gets one drawn 256 pixels wide. The fallback picture is scaled
    // to that size so that pixel 128, 128 is the same spot in both.
    EXPECT_NE(rendered.Pixel(128, 128), standIn.Scaled(rendered.Size()).Pixel(128, 128));

    m_server.FailNext("POST /workshop/character/portrait");
    EXPECT_FALSE(Await(library->ImportCharacters({portrayed}, {})).IsOk());
    // The copy cell and three copies make 4: the last copy stays listed although its portrait was
    // refused and the import failed, and it has a portrait url too.
    EXPECT_THAT(library->State()->Items, SizeIs(4));
    for (auto const& character : library->State()->Characters)
        EXPECT_NE(character->PortraitUrl, "") << character->Name;
}

TEST_F(CharacterPresenters, TheListAnswersWithItsSelectionAndWithNothingWhenItCannotLoad)
{
    using Answer = std::optional<int64_t>;
    auto const texts = std::make_shared<Screens::CustomizingLocalTextProvider>();
    auto const pick = [&](Answer selected)
    {
        auto answer = m_service->ShowSceneUI<CharacterManagementScreen, Answer>(
            {.LocalTextProvider = texts, .HasNarrationItem = true, .NovelId = Sample::rainNovel, .SelectedCharacterId = selected},
            {.AllowSameScene = true});
        Settle();
        StepFrames(2);
        // After a failed load the answer may be there already; otherwise the back key ends the
        // scene and brings its selection.
        if (!answer.IsDone())
            m_service->OnClickBackKey();
        return Await(std::move(answer));
    };
    // A list of the same type lies underneath, which is why the picker is opened with
    // AllowSameScene.
    m_service->ShowSceneUI<CharacterManagementScreen>({.LocalTextProvider = texts});
    Settle();

    m_server.FailNext("GET /workshop/novel/characters");
    EXPECT_EQ(pick(seoyun).Outcome(), SceneOutcome::LeftWithoutValue);
    // An empty selection comes back as a value of its own, distinct from leaving without one.
    for (auto const selected : {Answer(seoyun), Answer(0), Answer()})
        EXPECT_EQ(pick(selected).Value(), selected);
}

}

}
