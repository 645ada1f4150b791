using System.Globalization;
using Pelloria.Engine;
using Pelloria.Tools;
using Pelloria.Tools.LevelWorkshop;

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
var home = Path.Combine(ContentFolder.Root, "..", "tools", "LevelWorkshop");
var levels = PlannedLevel.ReadAll(Path.Combine(home, "plan.txt"));
var events = PlannedLevel.ReadEvents(Path.Combine(home, "events.txt"));
var (seed, processes, isDraft, isTuned, isRest) = (
    given.Number("--seed", UsualSeed, least: 0),
    given.Number("--processes", Environment.ProcessorCount),
    given.Has("--draft"),
    given.Has("--tune"),
    given.Has("--rest")
);
var thoroughness = given.Number("--plays", given.Has("--quick") ? QuickPlays : FullPlays) / (double)FullPlays;
if (isRest && !isTuned)
    throw Arguments.Refuse("--rest needs --tune");
HashSet<int> wanted = [.. given.Words.SelectMany(Find)];
var planned = levels.Concat(events).ToDictionary(level => level.Number);
var drafts = Directory.CreateDirectory(Path.Combine(ContentFolder.Root, "..", "out", "drafts")).FullName;
var (road, eventRoad) = (new Road(levels, seed), new Road(levels, seed));
foreach (var level in planned.Values)
{
    // Boards that are to be dealt out anew are no neighbours of the others any more.
    var file =
        File.Exists(DraftOf(level)) ? DraftOf(level)
        : isDraft && wanted.Contains(level.Number) && !level.Keeps ? ""
        : FileOf(level.Folder, level.Name);
    if (File.Exists(file))
        RoadOf(level).Note(level.Number, File.ReadAllText(file));
}

if (isDraft)
{
    foreach (var number in wanted.Order())
    {
        if (!planned.TryGetValue(number, out var level) || level.Keeps || File.Exists(DraftOf(level)))
            continue;
        PlannedLevel? recipe = level;
        string? document = null;
        for (; recipe is not null && document is null; recipe = recipe.Simpler())
            document = RoadOf(level).Deal(recipe, attempt: 0);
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
foreach (
    var round in wanted
        .ToLookup(number => planned.TryGetValue(number, out var level) && level.Event is { IsUpper: true })
        .OrderBy(round => round.Key)
)
    await Parallel.ForEachAsync(
        round.Order(),
        new ParallelOptions { MaxDegreeOfParallelism = processes },
        async (number, _) => await MakeLevel(number)
    );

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
    if (isRest && known?.Plays >= FullPlays * thoroughness)
        return;
    var firstWins = level is null ? null : eventResults.WinsOfFirst(level);
    var made =
        level is null ? await tuner.Ease(number, await File.ReadAllTextAsync(file))
        : keeps
            ? await tuner.Tune(
                level,
                await File.ReadAllTextAsync(file),
                level.Keeps ? string.Join(' ', level.Things) : known?.Things ?? "",
                firstWins
            )
        : await tuner.Make(
            level,
            File.Exists(DraftOf(level)) ? await File.ReadAllTextAsync(DraftOf(level)) : null,
            RoadOf(level).Deal,
            firstWins
        );
    if (made is null)
    {
        Interlocked.Increment(ref failed);
        return;
    }

    if (level is not null)
    {
        await File.WriteAllTextAsync(file, made.Document);
        if (keeps)
            RoadOf(level).Note(number, made.Document);
        else
            NoteBoard(level, made.Document);
        File.Delete(DraftOf(level));
    }

    if (table == results)
        await File.WriteAllTextAsync(FileOf("", name + "_SPL"), made.EasyDocument);
    table.Note(made);
    Console.WriteLine(
        $"{made.Level,5}  {made.Limit,3} moves, simple player {made.SimpleWins,3} %, good one {made.GoodWins,3} %{(made.Misfit is null ? "" : ": " + made.Misfit)}"
    );
}

// Where the rules had to give way, somebody should look.
void NoteBoard(PlannedLevel level, string document)
{
    RoadOf(level).Note(level.Number, document);
    if (RoadOf(level).Objections(level.Number) is { Length: > 0 } objections)
        Console.WriteLine($"{level.Name,5}  {objections}");
}

Road RoadOf(PlannedLevel level) => level.Folder.Length > 0 ? eventRoad : road;

string DraftOf(PlannedLevel level) => Path.Combine(drafts, $"Level-{level.Name}.xml");

IEnumerable<int> Find(string word)
{
    if (word == "events")
        return events.Select(level => level.Number);
    if (word.Contains('_', StringComparison.Ordinal))
        return events.FindAll(level => level.Name.StartsWith(word, StringComparison.Ordinal)) is { Count: > 0 } named
            ? named.Select(level => level.Number)
            : throw Arguments.Refuse($"events.txt has no level {word}");
    var numbers = Arguments.Range(word).ToList();
    // Those that were made by hand are only in their files.
    var missing = numbers.Find(number =>
        !levels.Exists(level => level.Number == number)
        && (isDraft || !File.Exists(FileOf("", number.ToString(CultureInfo.InvariantCulture))))
    );
    return missing == 0
        ? numbers
        : throw Arguments.Refuse($"There is no level {missing}{(isDraft ? " in plan.txt" : "")}");
}

static string FileOf(string folder, string name) =>
    Path.Combine(ContentFolder.Root, "levels", folder, $"Level-{name}.xml");
