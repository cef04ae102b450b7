/*
 * Measures how the script player jumps to a position, runs its frames and changes a character's
 * part. A Stage builds the registries, makes an episode from a function that turns a position into
 * a line, sets up the engine and plays once, so that the assets are there before the timing
 * starts. Tasks move on through frames: Finish steps one to its end, while StageFrame steps a
 * running play itself. The benchmarks keep their Stage in an inner block, because it must be gone
 * before Shutdown.
 */
#include "bench/FrameMeter.h"
#include "core/SoundMgr.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/layout/Instantiate.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Files.h"
#include "engine/storage/Paths.h"
#include "engine/tasks/Frame.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "foundation/tables/SpinePartsTable.h"
#include "player/Engine.h"
#include "player/IScriptPlayer.h"
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "player/characters/SpineCharacterMetadata.h"
#include "player/clocks/TimeProvider.h"
#include "player/printers/TextPrinter.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/BGEffect.h"
#include "player/stage/BGM.h"
#include "player/stage/CharacterManager.h"
#include "player/stage/Illustration.h"
#include "player/stage/SpriteBackground.h"

#include <benchmark/benchmark.h>

#include <array>
#include <cstdlib>
#include <set>

namespace Plumvine::Episode
{

namespace
{

// The player is told that this much time has passed, however long a frame really takes.
constexpr float frameSeconds = 1.0f / 60;
// The lines name their printer by these ids, and Registries adds the printers under the same ones.
constexpr int64_t dialogueBox = 1;
constexpr int64_t narrationBox = 2;

void AddCast(ICharacterRegistry& cast)
{
    using enum CharacterGenderType;
    SpinePartsTable parts;
    parts.LoadFromAsset(Files::ReadText(Paths::Content() / "Tables/current/TB_SpineParts.json"));

    auto const add = [&](CharacterGenderType gender, std::initializer_list<int> partIds)
    {
        // Ids follow the order of adding: 1, 2 and 3, the same that DialogueLine works out from a
        // position.
        SpineCharacterMetadata character(cast.Count() + 1, "서윤", parts.GetBoneRowData(gender)->path);
        for (auto const id : partIds)
            character.AddPart(parts.Get(id), std::nullopt);
        cast.Add(std::move(character));
    };
    // EquipPart exchanges hair between the first and the third, which share a gender and with it
    // the path of their skeleton.
    add(Female, {1001, 201, 501, 601, 701, 801, 901, 1102, 1201, 1301, 1503});
    add(Male, {1002, 204, 502, 601, 701, 801, 902, 1105, 1208, 1306, 1505});
    add(Female, {1001, 202, 501, 602, 702, 801, 912, 1102, 1202, 1301, 1507});
}

// What the lines refer to by id must be here: backgrounds 1 and 2, and number 1 of the music, the
// effects and the illustrations.
StageRegistries Registries()
{
    auto const asset = [](char const* key) { return SingleResourceRegistry{.Path = key}; };
    StageRegistries all;
    AddCast(all.CharacterRegistry);
    all.BackgroundRegistry.Add(BackgroundMetadata(1, "", ClassOf<SpriteBackground>(), asset("Backgrounds/alley-rain")));
    all.BackgroundRegistry.Add(BackgroundMetadata(2, "", ClassOf<SpriteBackground>(), asset("Backgrounds/bookshop-night")));
    all.BGMRegistry.Add(BGMMetadata(1, "", ClassOf<BGM>(), asset("Music/night")));
    all.BGEffectRegistry.Add(BGEffectMetadata(1, "", ClassOf<BGEffect>(), asset("Effects/rain")));
    all.TextPrinterRegistry.Add(TextPrinterMetadata(dialogueBox, "", ClassOf<DialogueTextPrinter>(), asset("Printer_Dialogue")));
    all.TextPrinterRegistry.Add(TextPrinterMetadata(narrationBox, "", ClassOf<NarrationTextPrinter>(), asset("Printer_Narration")));
    all.IllustrationRegistry.Add(
        IllustrationMetadata({ImageSourceType::Template, 1}, ClassOf<Illustration>(), asset("Illustrations/warm-cup")));
    return all;
}

// Character and spot come from the same remainder, so each character keeps its place. Position 4
// gives character 2 in the center, talking because 4 is even and smiling because it divides by 4;
// position 7 gives the same character waving with the normal face.
CharacterEpisodeScript DialogueLine(int position)
{
    constexpr std::array spots{CharacterPosition::Left, CharacterPosition::Center, CharacterPosition::Right};
    std::string const motion = position % 2 == 0 ? "Ani_Talk_001" : "Ani_Wave_001";
    std::string const face = position % 4 == 0 ? "Ani_Face_Smile_001" : "Ani_Face_Normal_001";
    return {
        .Id = position % 3 + 1,
        .Position = spots[position % 3],
        .TextPrinterId = dialogueBox,
        .EnterMotionAnimName = motion + "_Enter",
        .LoopMotionAnimName = motion + "_Loop",
        .ExitMotionAnimName = motion + "_Exit",
        .EnterFaceAnimName = face + "_Enter",
        .LoopFaceAnimName = face + "_Loop",
        .Text = "저기요. 그러다 책 다 젖어요. 이쪽으로 들어오세요.",
    };
}

// Scenes of 25 lines, each with an illustration and some narration.
IEpisodeScript MixedLine(int position)
{
    // Positions 0, 25 and 50 give the backgrounds 1, 2 and 1, so that each new scene changes the
    // picture.
    if (position % 25 == 0)
        return BackgroundEpisodeScript{.Id = position / 25 % 2 + 1, .BgmId = 1, .EffectId = 1, .Transition = true};
    if (position % 25 == 12)
        return IllustrationEpisodeScript{.Type = ImageSourceType::Template, .Id = 1};
    // Five lines of a scene, such as 1, 6, 11, 16 and 21. With the background and the illustration
    // taken off too, 18 lines of dialogue remain.
    if (position % 5 == 1)
        return NarrationEpisodeScript{.TextPrinterId = narrationBox, .Text = "내가 그를 끌어당겼다."};
    return DialogueLine(position);
}

// One background with its music and rain, then nothing but dialogue, so that no later scene change
// interrupts the characters.
IEpisodeScript OneSceneLine(int position)
{
    return position == 0 ? MixedLine(0) : DialogueLine(position);
}

// Owns the services that the engine is set up with, and one episode that can be played again from
// a chosen position.
class Stage
{
public:
    Stage(int lineCount, IEpisodeScript (*lineAt)(int))
    {
        // SDL's driver without a device, so that the benchmarks also run on a machine that has no
        // sound output.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Platform::Get().SetScreenSize({1920, 1080});
        std::vector<std::optional<IEpisodeScript>> lines;
        for (auto position = 0; position < lineCount; ++position)
            lines.emplace_back(lineAt(position));
        m_episode = {0, "", "", std::move(lines)};

        Finish(m_assets->InitializeAsync());
        // Started and left running, unlike its neighbours, which are waited for: the clock goes on
        // for as long as the stage plays.
        Run(m_clock->RunAsync());
        Finish(m_engine->SetupAsync(Camera::Main(), m_clock, m_assets, m_sound, nullptr, Registries()));
        m_engine->GetService<ITextPrinterManager>()->SetSkin("FullScreen");
        // The start lies behind the last line, so the whole episode comes before it. This first
        // play brings in the assets that the measured ones then find.
        Finish(PlayFrom(lineCount));
    }

    IScriptPlayer& Player() const { return *m_engine->GetService<IScriptPlayer>(); }
    Task<> PlayFrom(int position) const { return Player().PlayAsync(m_episode, {.StartPosition = position}, {}); }

    // The character must already have been brought in by a line, since nothing here checks for a
    // missing one.
    Spine::CorvelleSkeletonAnimation& Figure(int64_t id) const
    {
        return *m_engine->GetService<ICharacterManager>()->Get(id).As<Component>()->Node().Find<Spine::CorvelleSkeletonAnimation>();
    }

    static void Finish(Task<> task)
    {
        // Steps at least once, even for a task that is already done, so a measured play always
        // includes a frame.
        do
            Frame::Step(frameSeconds);
        while (!task.IsDone());
        task.Take();
    }

private:
    Owned<TimeProvider> m_clock = Make<TimeProvider>();
    Owned<AssetManagement::ContentAssetMgr> m_assets = Make<AssetManagement::ContentAssetMgr>();
    Owned<SoundMgr> m_sound = Make<SoundMgr>();
    Ref<Engine> m_engine = Instantiate<Engine>(Engine::layoutPath);
    IEpisodeScriptProvider m_episode;
};

// The skeleton asset that the attachment now shown in the slot comes from. The slot must exist and
// show something.
Spine::SkeletonAsset SourceOf(SkeletonAnimation& figure, std::string_view slot)
{
    return figure.GetSkeleton()->FindSlot(slot)->Shown()->Source;
}

void AddPagesOf(SkeletonAnimation& figure, std::set<std::shared_ptr<Texture>>& textures)
{
    auto const add = [&](SkeletonData const& data)
    {
        for (auto const& page : data.Pages)
            textures.insert(page.Picture);
    };
    add(figure.GetSkeleton()->Data());
    // A part can come from another asset than the skeleton itself, so the pages of each
    // attachment's source count too.
    for (auto& slot : figure.GetSkeleton()->Slots())
    {
        for (auto const& attachment : slot.Skin())
            add(*attachment.Source);
    }
}

// From the call to the end of the first frame at the reading position, with the assets in place.
void ReplayLines(benchmark::State& state)
{
    {
        auto const lineCount = static_cast<int>(state.range());
        Stage const stage(lineCount, MixedLine);
        for ([[maybe_unused]] auto const iteration : state)
            Stage::Finish(stage.PlayFrom(lineCount));
    }
    Shutdown();
}

// Three characters talk in the rain, in auto play, up to the list of what to draw: the graphics driver's own time is left out.
void StageFrame(benchmark::State& state)
{
    {
        constexpr int firstLineWithThree = 3;
        Stage const stage(100, OneSceneLine);
        stage.Player().SetAutoPlay(true);
        auto play = stage.PlayFrom(firstLineWithThree);
        Bench::FrameMeter meter;
        meter.Measure(state,
            [&]
            {
                // Auto play moves through the lines by itself and reaches the end at some time;
                // starting over keeps the later frames comparable.
                if (play.IsDone())
                    play = stage.PlayFrom(firstLineWithThree);
                meter.Step();
            });
    }
    Shutdown();
}

// Changes one character's hair for another's, and counts the textures that it is then drawn with which no loaded page had before.
void EquipPart(benchmark::State& state)
{
    {
        // Four lines are the fewest that bring in all three characters.
        Stage const stage(4, OneSceneLine);
        auto& wearer = stage.Figure(1);
        // Both are read before the first change. Even turns put on the other's hair and odd ones
        // the wearer's own, so that no iteration equips what is already worn.
        std::array const hair{SourceOf(stage.Figure(3), "Hair"), SourceOf(wearer, "Hair")};
        // The null pointer is there from the start, so that batches without a picture do not count
        // as new. Shared ownership keeps each texture alive, so its address cannot return as that
        // of another.
        std::set<std::shared_ptr<Texture>> textures{nullptr};
        for (auto const id : {1, 3})
            AddPagesOf(stage.Figure(id), textures);
        auto const loadedCount = textures.size();

        size_t turn = 0;
        for ([[maybe_unused]] auto const iteration : state)
        {
            wearer.Equip(PartsType::Hair, hair[turn++ % hair.size()], Color::Black());

            // Painting only serves to find the textures and stays out of the time.
            state.PauseTiming();
            RenderTarget target({40, 40});
            target.Frame({-20, -20, 40, 40});
            wearer.Paint(target.Painter());
            for (auto const& batch : target.Painter().List().Batches)
                textures.insert(batch.Picture);
            state.ResumeTiming();
        }
        state.counters["new textures"] = static_cast<double>(textures.size() - loadedCount);
    }
    Shutdown();
}

BENCHMARK(EquipPart)->Unit(benchmark::kMicrosecond);
// 100 lines hold 4 scenes and 1000 hold 40, which shows how the cost grows with the length of the
// episode.
BENCHMARK(ReplayLines)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);
BENCHMARK(StageFrame)->Unit(benchmark::kMicrosecond);

}

}
