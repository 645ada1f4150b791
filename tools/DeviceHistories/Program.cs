using System.Diagnostics;
using System.Globalization;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Tools.DeviceHistories;

// One player with two devices, in random order: levels, coins, logins, no network, lost and late answers, kills, a restored world;
// in every second history leagues and tournaments as well.
// After two more synchronisations each, both must hold the same, and nothing won or bought may be missing.
// With --shared three players share the devices, by social account, by e-mail or both: they log in and out, pay, logins fail, the disk is full, the
// program is killed while it writes, files get damaged, lost or copied, and one device may stay open while another is played on. Each must find
// what is theirs, and each order that they have paid, once.
// --short leaves out all steps that a fault does not need. With --beside FOLDER another version plays some of the sessions: FOLDER is where its own
// tool lies, tools/DeviceHistories/bin/Release/net10.0.
// dotnet run -c Release --project tools/DeviceHistories [-- --count 1000 --seed 1 --shared --tell --short --beside FOLDER]

const int Pause = 50;
var (count, seed, tells, isShared, isShort) = (1000, 1, false, false, false);
string? beside = null;
for (var i = 0; i < args.Length; i++)
{
    if (args[i] == "--count") count = int.Parse(args[++i], CultureInfo.InvariantCulture);
    else if (args[i] == "--seed") seed = int.Parse(args[++i], CultureInfo.InvariantCulture);
    else if (args[i] == "--tell") tells = true;
    else if (args[i] == "--shared") isShared = true;
    else if (args[i] == "--short") isShort = true;
    else if (args[i] == "--beside") beside = Path.GetFullPath(args[++i]);
}

StaticState.Watch(typeof(Constants).Assembly);
Templates.Use(typeof(Constants).Assembly);
var (watch, failed) = (Stopwatch.StartNew(), 0);
for (var i = 0; i < count; i++)
{
    var (faults, told) = Play(seed + i);
    if (faults.Count > 0) failed++;
    if ((i + 1) % Pause == 0) Console.WriteLine($"{i + 1} histories, {failed} with faults");
    if (faults.Count == 0 && !tells) continue;
    if (isShort && faults.Count > 0) (faults, told) = Shorten(seed + i, faults, told);
    Console.WriteLine($"History {seed + i}: {(faults.Count == 0 ? "well" : string.Join("; ", faults))}");
    if (tells) Console.WriteLine("   " + string.Join("\n   ", told));
}

Console.WriteLine($"{count} histories, {failed} with faults, {watch.Elapsed.TotalSeconds:0} s");
return failed == 0 ? 0 : 1;

(IReadOnlyList<string> Faults, List<string> Told) Play(int number, params int[] without)
{
    using Devices history = isShared ? new SharedHistory(number, beside, without) : new History(number, number % 2 == 0);
    return (history.Play(), history.Told);
}

// Leaves out whatever the fault does not need.
(IReadOnlyList<string> Faults, List<string> Told) Shorten(int number, IReadOnlyList<string> faults, List<string> told)
{
    var steps = Enumerable.Range(0, SharedHistory.Steps).ToArray();
    for (var size = steps.Length / 2; size > 0; size /= 2)
        foreach (var some in steps.Chunk(size))
        {
            var rest = steps.Except(some).ToArray();
            var (left, story) = Play(number, [.. Enumerable.Range(0, SharedHistory.Steps).Except(rest)]);
            if (left.Count > 0) (steps, faults, told) = (rest, left, story);
        }

    return (faults, told);
}
