/*
 * Starts in one of two roles. Called with just the worker word, it plays levels for a parent
 * process; otherwise it reads the arguments and turns their words into level numbers. A draft run
 * only deals out boards and ends there. Any other run makes the levels through a shared pool of
 * players, first forms before harder ones, and then writes the lists.
 */
using Pelloria.Tools;
using Pelloria.Tools.LevelWorkshop;

// Comes before the arguments are read, because Players starts this same program with that word and
// talks to it through standard input and output.
if (args is [Players.WorkerWord])
{
    Players.Serve();
    return 0;
}

const int FullPlays = 100,
    UsualSeed = 1,
    QuickPlays = 50;
var given = new Arguments(
    $"""
    Composes the levels of plan.txt, has them played until they are as hard as they should be, and writes them to content/levels. Levels
    that are not in the plan were made by hand: they get their easier form.

        dotnet run -c Release --project tools/LevelWorkshop -- 41-80 95

    Without a number it makes none, and writes the lists of content/data anew that follow from them all. "events" makes the levels of
    tournaments and feasts, events.txt; 3_10-p2-s1 one of them and its harder form.

      --seed NUMBER       another one gives other levels ({UsualSeed})
      --processes NUMBER  how many play side by side (as many as there are cores)
      --draft             boards are dealt out without plays, so that none looks like its neighbours, and wait in out/drafts: look at
                          them, delete the weak ones, and deal again. Without it they are played, and what has become a level leaves
                          that folder
      --plays NUMBER      so many per cent of the plays must do ({FullPlays})
      --quick             the same as --plays {QuickPlays}
      --tune              all boards stay as they are in their files; only moves, stars and the easier form are found anew
      --rest              leaves out those that were tuned so already, so that a run can be broken off; with --tune

    """,
    args
);
var seed = given.Number("--seed", UsualSeed, least: 0);
var processes = given.Number("--processes", Environment.ProcessorCount);
// --quick only changes the default, so a number given with --plays wins over it.
var plays = given.Number("--plays", given.Has("--quick") ? QuickPlays : FullPlays);
var isDraft = given.Has("--draft");
if (given.Has("--rest") && !given.Has("--tune"))
    throw Arguments.Refuse("--rest needs --tune");
var plan = new WorkshopPlan();
SortedSet<int> wanted = [.. given.Words.SelectMany(word => plan.ReadNumbers(word, onlyPlanned: isDraft))];
// Only a draft run passes its numbers on, so that their old boards don't count as neighbours;
// otherwise the set is empty.
var roads = new Roads(plan, seed, toDeal: isDraft ? wanted : new HashSet<int>());
if (isDraft)
{
    new DraftDealer(roads).DealTo(wanted.Select(plan.Find).OfType<PlannedLevel>());
    return 0;
}

var folder = Directory.CreateTempSubdirectory("level-workshop-").FullName;
using var players = new Players(processes);
// The cast keeps the fraction: 50 plays give a thoroughness of 0.5, where whole numbers would give
// 0.
var maker = new LevelMaker(
    plan,
    roads,
    new TrialPlays(players, folder, thoroughness: plays / (double)FullPlays),
    onlyTunes: given.Has("--tune"),
    leavesOutFinished: given.Has("--rest")
);
// Parallel tasks only ever set this to false, so their order doesn't matter.
var isAllMade = true;
// How hard a harder form should be follows from the first form of its level, which has to be finished.
var harderForms = wanted.Where(number => plan.Find(number)?.Event is { IsUpper: true }).ToList();
// Numbers that the plan doesn't know are made here too, as Find gives null for them.
await MakeAll(wanted.Except(harderForms));
await MakeAll(harderForms);
// Without any numbers both passes are empty, and this is all that happens.
maker.WriteLists();
Directory.Delete(folder, recursive: true);
return isAllMade ? 0 : 1;

Task MakeAll(IEnumerable<int> numbers) =>
    Parallel.ForEachAsync(
        numbers,
        new ParallelOptions { MaxDegreeOfParallelism = processes },
        async (number, _) =>
        {
            if (await maker.Make(number) == LevelMaker.Outcome.Failed)
                isAllMade = false;
        }
    );
