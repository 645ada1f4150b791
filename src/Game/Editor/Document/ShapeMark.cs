namespace Pelloria.Game;

/// <summary>
/// In documents "10" stands before the number of a shape: "103" is shape 3, while "3" is a size of three cells, which
/// only very old files have.
/// </summary>
internal static class ShapeMark
{
    private const string Mark = "10";

    private const int LargestSize = 100;

    internal static bool IsBefore(string entry) => entry.ToIntOrDefault(0) > LargestSize;

    /// <summary>"103" for "3".</summary>
    internal static string Add(string shape) => Mark + shape;

    /// <summary>"3" for "103". A size stays as it is.</summary>
    internal static string Remove(string entry) => IsBefore(entry) ? entry.Trim()[Mark.Length..] : entry;
}
