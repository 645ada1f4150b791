using System.Globalization;
using Pelloria.Engine;
using Pelloria.Tools.LevelWorkshop;

// Composes the levels of plan.txt, has them played until they are as hard as they should be, and writes them to content/levels.
// dotnet run -c Release --project tools/LevelWorkshop -- 41-80 95 [--seed 1] [--processes 4] [--quick] [--draft] [--tune [--rest]]
// "events" makes the levels of tournaments and feasts, events.txt; 3_10-p2-s1 one of them and its harder form.
// The same seed gives the same files. With --quick half as many plays must do, with --plays 40 so many per cent of them; with --draft the levels are composed only, to be
// looked at. With --tune the boards stay as they are in their files, and only moves, stars and the easier form are found anew; --rest leaves out
// those that were tuned so already, so that a run can be broken off. Levels that are not in the plan were made by hand: they get their easier form.

if (args is [Players.WorkerWord])
{
    Players.Serve();
    return 0;
}

var home = Path.Combine(ContentFolder.Root, "..", "tools", "LevelWorkshop");
var levels = PlannedLevel.ReadAll(Path.Combine(home, "plan.txt"));
var events = PlannedLevel.ReadEvents(Path.Combine(home, "events.txt"));
HashSet<int> wanted = [];
var (seed, processes, isDraft, isTuned, isRest, thoroughness) = (1, Environment.ProcessorCount, false, false, false, 1.0);
for (var i = 0; i < args.Length; i++)
{
    if (args[i] == "--seed") seed = Number(args[++i]);
    else if (args[i] == "--processes") processes = Number(args[++i]);
    else if (args[i] == "--draft") isDraft = true;
    else if (args[i] == "--tune") isTuned = true;
    else if (args[i] == "--rest") isRest = true;
    else if (args[i] == "--quick") thoroughness = 0.5;
    else if (args[i] == "--plays") thoroughness = Number(args[++i]) / 100.0;
    else if (args[i] == "events") wanted.UnionWith(events.Select(level => level.Number));
    else if (args[i].Contains('_', StringComparison.Ordinal)) wanted.UnionWith(events.Where(level => level.Name.StartsWith(args[i], StringComparison.Ordinal)).Select(level => level.Number));
    else if (args[i].Split('-') is [var first, var last]) wanted.UnionWith(Enumerable.Range(Number(first), Number(last) - Number(first) + 1));
    else wanted.Add(Number(args[i]));
}

const int FullPlays = 100;
var folder = Directory.CreateTempSubdirectory("level-workshop-").FullName;
using var players = new Players(isDraft ? 0 : processes);
var tuner = new Tuner(players, folder, seed, thoroughness);
var outlineOf = new[] { levels, events }.SelectMany(plan => plan.Zip(Outlines.Of(plan, Path.Combine(home, "shapes.txt"), seed))).ToDictionary(one => one.First.Number);
var results = new ResultTable(Path.Combine(home, "results.csv"));
var eventResults = new ResultTable(Path.Combine(home, "events.csv"));
var failed = 0;
// The harder forms of tournament levels are measured by the first ones.
foreach (var round in wanted.ToLookup(number => outlineOf.TryGetValue(number, out var one) && one.First.Event is { IsUpper: true }).OrderBy(round => round.Key))
    await Parallel.ForEachAsync(round.Order(), new ParallelOptions { MaxDegreeOfParallelism = processes }, async (number, _) => await MakeLevel(number));

if (!isDraft)
{
    results.WriteGrades(Path.Combine(ContentFolder.Root, "data"));
    eventResults.WriteEventGrades(events, Path.Combine(ContentFolder.Root, "data"));
}

Directory.Delete(folder, recursive: true);
return failed == 0 ? 0 : 1;

async Task MakeLevel(int number)
{
    var isPlanned = outlineOf.TryGetValue(number, out var planned);
    var isEvent = isPlanned && planned.First.Folder.Length > 0;
    var file = Path.Combine(ContentFolder.Root, "levels", isPlanned ? planned.First.Folder : "", "Level-" + (isPlanned ? planned.First.Name : number.ToString(CultureInfo.InvariantCulture)));
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    if (isDraft)
    {
        if (isPlanned) await File.WriteAllTextAsync(file + ".xml", (Composer.Compose(planned.First, planned.Second, 1, Composer.UsualTolerance, planned.First.RandomOf(seed, 0))
            ?? Composer.Compose(planned.First, planned.Second, 1, Composer.MostTolerance, planned.First.RandomOf(seed, 0)))?.Write() ?? "", CancellationToken.None);
        return;
    }

    if (!File.Exists(file + ".xml") && (!isPlanned || isTuned))
    {
        Console.WriteLine($"{number,5}  is not there");
        return;
    }

    var table = isEvent ? eventResults : results;
    var known = table.Find(isPlanned ? planned.First.Name : Path.GetFileName(file)["Level-".Length..]);
    if (isRest && known?.Plays >= FullPlays * thoroughness) return;
    var firstWins = isPlanned ? eventResults.WinsOfFirst(planned.First) : null;
    var made = !isPlanned ? await tuner.Ease(number, await File.ReadAllTextAsync(file + ".xml", CancellationToken.None))
        : isTuned ? await tuner.Tune(planned.First, await File.ReadAllTextAsync(file + ".xml", CancellationToken.None), known?.Things ?? "", firstWins)
        : await tuner.Make(planned.First, planned.Second, firstWins);
    if (made is null)
    {
        Interlocked.Increment(ref failed);
        return;
    }

    if (isPlanned) await File.WriteAllTextAsync(file + ".xml", made.Document, CancellationToken.None);
    if (!isEvent) await File.WriteAllTextAsync(file + "_SPL.xml", made.EasyDocument, CancellationToken.None);
    table.Note(made);
    Console.WriteLine($"{made.Level,5}  {made.Limit,3} moves, simple player {made.SimpleWins,3} %, good one {made.GoodWins,3} %{(made.Misfit is null ? "" : ": " + made.Misfit)}");
}

static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
