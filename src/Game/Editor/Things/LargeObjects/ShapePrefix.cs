namespace Pelloria.Game;

/// <summary>
/// In documents "10" stands before the number of a shape: "103" is shape 3. Without it the number is a size in cells,
/// which only very old files have: "3" is three cells.
/// </summary>
internal static class ShapePrefix
{
    private const string Mark = "10";

    /// <summary>
    /// No board has so many cells in a row. Whatever is larger begins with the mark, for shapes are counted from 1.
    /// </summary>
    private const int LargestSize = 100;

    internal static bool HasPrefix(string entry) => entry.ToIntOrDefault(0) > LargestSize;

    /// <summary>"103" for "3".</summary>
    internal static string Add(string shape) => Mark + shape;

    /// <summary>"3" for "103". A size stays as it is.</summary>
    internal static string Remove(string entry) => HasPrefix(entry) ? entry.Trim()[Mark.Length..] : entry;
}
