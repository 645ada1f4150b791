namespace Pelloria.Tools.Benchmark;

/// <summary>One line of the table that the benchmark prints.</summary>
/// <param name="What">What was measured.</param>
/// <param name="Goal">What the value should be, such as "under 1 ms"; empty if it is only for information.</param>
internal sealed record Result(string What, string Value, string Goal = "", bool IsReached = true);
