namespace Pelloria.Tools.Benchmark;

/// <summary>One line of the table. Without a goal the value only informs.</summary>
internal sealed record Result(string What, string Value, string Goal = "", bool Reached = true);
