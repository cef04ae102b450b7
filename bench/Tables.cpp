/*
 * Measures loading the tables and texts, and looking up single entries in them. The look-ups go
 * through the list of keys in order, start over at its end and report how many allocations they
 * made in total.
 */
#include "bench/AllocationCounter.h"
#include "engine/base/Shutdown.h"
#include "engine/storage/Files.h"
#include "engine/storage/Paths.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/LocalizationMgr.h"
#include "foundation/tables/SpinePartsTable.h"

#include <benchmark/benchmark.h>

using namespace Plumvine;

namespace
{

// Straight from the files: asset delivery would add its frames of waiting, but no work.
struct LoadedData
{
    Owned<LocalizationMgr> Texts = Make<LocalizationMgr>(nullptr);
    Owned<AppTableMgr> Tables = Make<AppTableMgr>(nullptr);

    LoadedData()
    {
        Texts->PreLoadFromAsset(true);
        Tables->Preload();
        // A table's version and name make up its path, as in Tables/current/TB_SpineParts.json.
        for (auto const& task : Tables->ContentTables())
            task.Table->LoadFromAsset(Files::ReadText(Paths::Content() / "Tables" / task.Version / (task.Name + ".json")));
    }
};

void LoadTablesAndTexts(benchmark::State& state)
{
    for (auto _ : state)
    {
        // Destroyed within the iteration, so freeing the data is timed too.
        LoadedData data;
        benchmark::DoNotOptimize(data);
    }
    Shutdown();
}

// The keys must not be empty, since the position is taken modulo their number.
template<class Key>
void MeasureLookUps(benchmark::State& state, std::vector<Key> const& keys, auto const& table)
{
    size_t next = 0;
    Bench::AllocationCounter const counter;
    for (auto _ : state)
        benchmark::DoNotOptimize(table[keys[next++ % keys.size()]]);
    // Read before the counter is entered into the state, as that may allocate as well.
    auto const allocations = counter.Count();
    state.counters["allocations"] = static_cast<double>(allocations);
    Shutdown();
}

void LookUpRow(benchmark::State& state)
{
    LoadedData const data;
    MeasureLookUps(state, data.Tables->SpinePartsTable().KeyList(), data.Tables->SpinePartsTable());
}

void LookUpText(benchmark::State& state)
{
    LoadedData const data;
    // The keys come from the table, but the look-ups go through the manager.
    MeasureLookUps(state, data.Texts->Table().KeyList(), *data.Texts);
}

}

BENCHMARK(LoadTablesAndTexts)->Unit(benchmark::kMillisecond);
BENCHMARK(LookUpRow);
BENCHMARK(LookUpText);
