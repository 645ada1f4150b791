using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The size of a large thing in a level. A number below 100 says how many rows a rectangle has. Any other size is a
/// shape: "10", and then the number of the shape. So 103 is shape 3, and 1019 is shape 19.
/// </summary>
internal static class ShapeCode
{
    private const string Prefix = "10";

    internal static bool IsShape(int size) => size >= 100;

    /// <summary>From 3 to 103.</summary>
    internal static int SizeOfShape(int shape) => int.Parse(Prefix + shape, CultureInfo.InvariantCulture);

    /// <summary>From 103 to 3.</summary>
    /// <param name="element">The element of the level with the size, for messages.</param>
    internal static int ShapeOfSize(string element, int size) =>
        LevelText.ParseInt(element, size.ToString(CultureInfo.InvariantCulture)[Prefix.Length..]);

    /// <summary>The number of the shape; for a rectangle its rows.</summary>
    /// <param name="element">The element of the level with the size, for messages.</param>
    internal static int ShapeOrRows(string element, int size) => IsShape(size) ? ShapeOfSize(element, size) : size;
}
