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

    internal static int Of(int shape) => int.Parse(Prefix + shape, CultureInfo.InvariantCulture);

    /// <param name="element">The element of the level with the size, for messages.</param>
    internal static int NumberOf(string element, int size) =>
        LevelText.Int(element, size.ToString(CultureInfo.InvariantCulture)[Prefix.Length..]);

    /// <summary>The number of the shape, or the rows of a rectangle.</summary>
    /// <param name="element">The element of the level with the size, for messages.</param>
    internal static int Read(string element, int size) => IsShape(size) ? NumberOf(element, size) : size;
}
