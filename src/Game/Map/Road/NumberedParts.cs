using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Many parts of the map have a number in their names, such as "Level-12" and "map-3".</summary>
internal static class NumberedParts
{
    /// <returns>What stands after the first hyphen; 0 if that is no number.</returns>
    internal static int NumberInName(this SceneObject part) =>
        part.Name.Split('-') is [_, var number, ..] ? number.ToIntOrDefault(0) : 0;
}
