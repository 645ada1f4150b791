using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The size of a large thing has two meanings in levels. Below 100 it says how many rows a rectangle has. From there on
/// it stands for a shape, whose number follows the first two digits: 101 is shape 1, 1019 is shape 19.
/// </summary>
internal static class ShapeCode
{
    private const int First = 100;

    internal static bool IsShape(int size) => size >= First;

    /// <summary>103 for shape 3. It only knows the shapes up to 9.</summary>
    internal static int Of(int shape) => First + shape;

    /// <summary>Turns 103, which stands for shape 3, into 3. Smaller numbers stay.</summary>
    /// <param name="element">The element of the level with the size, for messages.</param>
    internal static int Read(string element, int size) => IsShape(size) ? NumberOf(element, size) : size;

    internal static int NumberOf(string element, int size) =>
        LevelText.Int(element, size.ToString(CultureInfo.InvariantCulture)[2..]);
}
