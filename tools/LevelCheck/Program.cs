using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Pelloria.Engine;
using Pelloria.Tools.LevelCheck;

// Plays levels many times without a window and prints how hard they are and what went wrong.
// dotnet run -c Release --project tools/LevelCheck -- [levels] [--plays 20] [--seed 1] [--processes 4] [--good] [--starts]
// Levels are numbers, ranges or files: 1-10 12 some/level.xml. Without any: all of content/levels.

// The player is a simple one, or with --good somebody who sees every move. With --starts nobody moves: the levels are only opened.

const string workerWord = "--worker", goodWord = "--good", startsWord = "--starts";
List<string> levels = [];
var options = PlayOptions.Default;
var (plays, seed, processes, worker) = (20, 1, Math.Clamp(Environment.ProcessorCount / 2, 1, 4), -1);
for (var i = 0; i < args.Length; i++)
{
    if (args[i] == "--plays") plays = Number(args[++i]);
    else if (args[i] == "--seed") seed = Number(args[++i]);
    else if (args[i] == "--processes") processes = Number(args[++i]);
    else if (args[i] == goodWord) options = options with { Skill = Skill.Good };
    else if (args[i] == startsWord) options = options with { OnlyStarts = true };
    else if (args[i] == workerWord) worker = Number(args[++i]);
    else if (args[i].Split('-') is [var first, var last] && int.TryParse(first, out var from) && int.TryParse(last, out var to))
        levels.AddRange(Enumerable.Range(from, to - from + 1).Select(number => number.ToString(CultureInfo.InvariantCulture)));
    else levels.Add(args[i]);
}

levels = levels.Count == 0 ? AllLevels() : [.. levels.Distinct()];
if (worker >= 0)
{
    // The game has one stage in a process, so several boards need several processes. Each takes its share of every level.
    foreach (var level in levels)
        for (var play = worker; play < plays; play += processes)
            Console.WriteLine(JsonSerializer.Serialize(LevelPlay.Run(level, seed + play, options)));
    return 0;
}

Console.WriteLine(Report.Head);
var results = levels.ToDictionary(level => level, _ => new List<PlayResult>());
List<Process> running = [];
for (var i = 0; i < processes; i++)
{
    string[] own = [.. levels, "--plays", Text(plays), "--seed", Text(seed), "--processes", Text(processes), workerWord, Text(i), .. args.Intersect([goodWord, startsWord])];
    var started = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, own) { RedirectStandardOutput = true })!;
    started.OutputDataReceived += (_, line) => Take(line.Data);
    started.BeginOutputReadLine();
    running.Add(started);
}

foreach (var one in running) one.WaitForExit();
var isSound = results.Values.All(list => list.Count == plays && list.TrueForAll(play => play.Fault is null));
return isSound ? 0 : 1;

void Take(string? line)
{
    if (line is null || !line.StartsWith('{')) return;
    lock (results)
    {
        var result = JsonSerializer.Deserialize<PlayResult>(line)!;
        results[result.Level].Add(result);
        if (results[result.Level].Count == plays) Console.Write(Report.Of(results[result.Level]));
    }
}

static List<string> AllLevels()
{
    var folder = Path.Combine(ContentFolder.Root, "levels");
    return [.. Directory.GetFiles(folder, "Level-*.xml").Select(file => Path.GetFileNameWithoutExtension(file)["Level-".Length..])
        .Where(name => int.TryParse(name, out _)).OrderBy(Number)];
}

static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
