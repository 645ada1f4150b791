using System.Globalization;
using Pelloria.Engine;
using Pelloria.Tools.LevelWorkshop;

// Composes the levels of plan.txt, has them played until they are as hard as they should be, and writes them to content/levels.
// dotnet run -c Release --project tools/LevelWorkshop -- 41-80 95 [--seed 1] [--processes 4] [--quick] [--draft] [--tune [--rest]]
// Without a number it makes none, and writes the lists of content/data anew that follow from them all.
// "events" makes the levels of tournaments and feasts, events.txt; 3_10-p2-s1 one of them and its harder form.
// With --draft boards are dealt out without plays, so that none looks like its neighbours, and wait in out/drafts: look at them, delete the weak
// ones, and deal again. Without it they are played, and what has become a level leaves that folder.
// With --quick half as many plays must do, with --plays 40 so many per cent of them. With --tune all boards stay as they are in their files, and only moves,
// stars and the easier form are found anew; --rest leaves out those that were tuned so already, so that a run can be broken off. Levels that are not in the plan were
// made by hand: they get their easier form.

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
var planned = levels.Concat(events).ToDictionary(level => level.Number);
var drafts = Directory.CreateDirectory(Path.Combine(ContentFolder.Root, "..", "out", "drafts")).FullName;
var (road, eventRoad) = (new Road(levels, seed), new Road(levels, seed));
foreach (var level in planned.Values)
{
    // Boards that are to be dealt out anew are no neighbours of the others any more.
    var file = File.Exists(DraftOf(level)) ? DraftOf(level) : isDraft && wanted.Contains(level.Number) && !level.Keeps ? "" : FileOf(level.Folder, level.Name);
    if (File.Exists(file)) RoadOf(level).Note(level.Number, File.ReadAllText(file));
}

if (isDraft)
{
    foreach (var number in wanted.Order())
    {
        if (!planned.TryGetValue(number, out var level) || level.Keeps || File.Exists(DraftOf(level))) continue;
        PlannedLevel? recipe = level;
        string? document = null;
        for (; recipe is not null && document is null; recipe = recipe.Simpler()) document = RoadOf(level).Deal(recipe, attempt: 0);
        if (document is null)
        {
            Console.WriteLine($"{level.Name,5}  no board fits here");
            continue;
        }

        NoteBoard(level, document);
        File.WriteAllText(DraftOf(level), document);
    }

    return 0;
}

var folder = Directory.CreateTempSubdirectory("level-workshop-").FullName;
using var players = new Players(processes);
var tuner = new Tuner(players, folder, thoroughness);
var results = new ResultTable(Path.Combine(home, "results.csv"));
var eventResults = new ResultTable(Path.Combine(home, "events.csv"));
var failed = 0;
// The harder forms of tournament levels are measured by the first ones.
foreach (var round in wanted.ToLookup(number => planned.TryGetValue(number, out var level) && level.Event is { IsUpper: true }).OrderBy(round => round.Key))
    await Parallel.ForEachAsync(round.Order(), new ParallelOptions { MaxDegreeOfParallelism = processes }, async (number, _) => await MakeLevel(number));

results.WriteGrades(Path.Combine(ContentFolder.Root, "data"));
eventResults.WriteEventGrades(events, Path.Combine(ContentFolder.Root, "data"));
Tips.Write(Path.Combine(ContentFolder.Root, "data"));
Directory.Delete(folder, recursive: true);
return failed == 0 ? 0 : 1;

async Task MakeLevel(int number)
{
    var level = planned.GetValueOrDefault(number);
    var name = level?.Name ?? number.ToString(CultureInfo.InvariantCulture);
    var file = FileOf(level?.Folder ?? "", name);
    var keeps = level is null || level.Keeps || isTuned;
    if (keeps && !File.Exists(file))
    {
        Console.WriteLine($"{name,5}  is not there");
        return;
    }

    var table = level?.Folder.Length > 0 ? eventResults : results;
    var known = table.Find(name);
    if (isRest && known?.Plays >= FullPlays * thoroughness) return;
    var firstWins = level is null ? null : eventResults.WinsOfFirst(level);
    var made = level is null ? await tuner.Ease(number, await File.ReadAllTextAsync(file))
        : keeps ? await tuner.Tune(level, await File.ReadAllTextAsync(file), level.Keeps ? string.Join(' ', level.Things) : known?.Things ?? "", firstWins)
        : await tuner.Make(level, File.Exists(DraftOf(level)) ? await File.ReadAllTextAsync(DraftOf(level)) : null, RoadOf(level).Deal, firstWins);
    if (made is null)
    {
        Interlocked.Increment(ref failed);
        return;
    }

    if (level is not null)
    {
        await File.WriteAllTextAsync(file, made.Document);
        if (keeps) RoadOf(level).Note(number, made.Document);
        else NoteBoard(level, made.Document);
        File.Delete(DraftOf(level));
    }

    if (table == results) await File.WriteAllTextAsync(FileOf("", name + "_SPL"), made.EasyDocument);
    table.Note(made);
    Console.WriteLine($"{made.Level,5}  {made.Limit,3} moves, simple player {made.SimpleWins,3} %, good one {made.GoodWins,3} %{(made.Misfit is null ? "" : ": " + made.Misfit)}");
}

// Where the rules had to give way, somebody should look.
void NoteBoard(PlannedLevel level, string document)
{
    RoadOf(level).Note(level.Number, document);
    if (RoadOf(level).Objections(level.Number) is { Length: > 0 } objections) Console.WriteLine($"{level.Name,5}  {objections}");
}

Road RoadOf(PlannedLevel level) => level.Folder.Length > 0 ? eventRoad : road;

string DraftOf(PlannedLevel level) => Path.Combine(drafts, $"Level-{level.Name}.xml");

static string FileOf(string folder, string name) => Path.Combine(ContentFolder.Root, "levels", folder, $"Level-{name}.xml");

static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
