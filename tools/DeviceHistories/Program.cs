using System.Diagnostics;
using System.Globalization;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Tools.DeviceHistories;

// One player with two devices, in random order: levels, coins, logins, no network, lost and late answers, kills, a restored world;
// in every second history leagues and tournaments as well.
// After two more synchronisations each, both must hold the same, and nothing won or bought may be missing.
// With --shared three players share the devices: they log in and out, logins fail, settings get lost. Each must find what is theirs, and
// each coin that they have bought, once.
// dotnet run -c Release --project tools/DeviceHistories [-- --count 1000 --seed 1 --shared --tell]

const int Pause = 50;
var (count, seed, tells, isShared) = (1000, 1, false, false);
for (var i = 0; i < args.Length; i++)
{
    if (args[i] == "--count") count = int.Parse(args[++i], CultureInfo.InvariantCulture);
    else if (args[i] == "--seed") seed = int.Parse(args[++i], CultureInfo.InvariantCulture);
    else if (args[i] == "--tell") tells = true;
    else if (args[i] == "--shared") isShared = true;
}

StaticState.Watch(typeof(Constants).Assembly);
Templates.Use(typeof(Constants).Assembly);
var (watch, failed) = (Stopwatch.StartNew(), 0);
for (var i = 0; i < count; i++)
{
    using Devices history = isShared ? new SharedHistory(seed + i) : new History(seed + i, (seed + i) % 2 == 0);
    var faults = history.Play();
    if (faults.Count > 0) failed++;
    if ((i + 1) % Pause == 0) Console.WriteLine($"{i + 1} histories, {failed} with faults");
    if (faults.Count == 0 && !tells) continue;
    Console.WriteLine($"History {seed + i}: {(faults.Count == 0 ? "well" : string.Join("; ", faults))}");
    if (tells) Console.WriteLine("   " + string.Join("\n   ", history.Told));
}

Console.WriteLine($"{count} histories, {failed} with faults, {watch.Elapsed.TotalSeconds:0} s");
return failed == 0 ? 0 : 1;
