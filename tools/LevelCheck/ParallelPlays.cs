using System.Diagnostics;
using System.Globalization;
using System.Text.Json;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Plays levels side by side, and prints a line for each as soon as all its plays are there. The game has one stage in
/// a process, so this tool starts itself several times. Each of these workers has its share of every level.
/// </summary>
/// <param name="plays">How often each level is played.</param>
/// <param name="firstSeed">Of the first play of each level; the next ones follow.</param>
internal sealed class ParallelPlays(List<string> levels, int plays, int firstSeed, int processes)
{
    private readonly Dictionary<string, List<PlayResult>> results = levels.ToDictionary(
        level => level,
        _ => new List<PlayResult>()
    );

    /// <summary>What a worker does: a result on each line, as JSON.</summary>
    /// <param name="worker">Which one it is, from 0 on.</param>
    internal void Serve(int worker, PlayOptions options)
    {
        foreach (var level in levels)
            for (var play = worker; play < plays; play += processes)
                Console.WriteLine(JsonSerializer.Serialize(LevelPlay.Run(level, firstSeed + play, options)));
    }

    /// <param name="workerArguments">How this tool is started for a worker, by its number.</param>
    /// <returns>Whether all plays have ended without a fault.</returns>
    internal bool Run(Func<int, IEnumerable<string>> workerArguments)
    {
        Console.WriteLine(Report.Head);
        var workers = Enumerable.Range(0, processes).Select(worker => Start(workerArguments(worker))).ToList();
        foreach (var worker in workers)
            worker.WaitForExit();
        return results.Values.All(list => list.Count == plays && list.TrueForAll(play => play.Fault is null));
    }

    private Process Start(IEnumerable<string> arguments)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true };
        var worker = Process.Start(start)!;
        worker.OutputDataReceived += (_, line) => ReadLine(line.Data);
        worker.BeginOutputReadLine();
        return worker;
    }

    /// <param name="line">null at the end. The game may print lines of its own, which are passed over.</param>
    private void ReadLine(string? line)
    {
        if (line is null || !line.StartsWith('{'))
            return;
        var result = JsonSerializer.Deserialize<PlayResult>(line)!;
        lock (results)
        {
            var playsOfLevel = results[result.Level];
            playsOfLevel.Add(result);
            if (playsOfLevel.Count == plays)
                Console.Write(Report.Of(playsOfLevel));
        }
    }
}
