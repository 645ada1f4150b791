using Pelloria.Game;

namespace Pelloria.Tools.LevelSheets;

internal static class LevelNumbers
{
    /// <returns>The numbers in an element of a level's document, which may be empty or missing.</returns>
    internal static List<int> NumbersIn(this LevelDocument parent, string element) =>
        parent.HasValue(element) ? parent.GetInts(element) : [];
}
