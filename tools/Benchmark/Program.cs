using Pelloria.Engine;
using Pelloria.Tools.Benchmark;

// dotnet run -c Release --project tools/Benchmark
Log.Written += (level, text) => Console.Error.WriteLine($"{level}: {text}");

List<Result> results =
[
    EngineRuns.Creation(first: true),
    EngineRuns.Creation(first: false),
    EngineRuns.Steps(),
    EngineRuns.IdleAllocation(),
];

var width = results.Max(r => r.What.Length);
var values = results.Max(r => r.Value.Length);
foreach (var result in results)
    Console.WriteLine($"{result.What.PadRight(width)}  {result.Value.PadRight(values)}  {(result.Goal.Length == 0 ? "" : (result.Reached ? "ok      " : "MISSED  ") + result.Goal)}".TrimEnd());
return results.All(r => r.Reached) ? 0 : 1;
