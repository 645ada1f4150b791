using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Things that come in several colours have an id for each, one after the other. The game has a constant for the first.
/// </summary>
internal static class ThingFamily
{
    /// <summary>In ascending order.</summary>
    private static readonly int[] FirstIds =
    [
        .. typeof(LevelId)
            .GetFields()
            .Where(field => field.IsLiteral)
            .Select(field => (int)field.GetRawConstantValue()!)
            // These two belong to families that begin earlier: coloured specials, and gift boxes.
            .Except([LevelId.LastColouredSpecial, LevelId.WantedColours])
            .Append(LevelId.WantedColours + 1)
            .Order(),
    ];

    /// <returns>21 for all honey jars, which have 21 to 27; 0 for 0.</returns>
    internal static int FirstIdOf(int id)
    {
        if (id == 0)
            return 0;
        var place = Array.BinarySearch(FirstIds, id);
        var isFirst = place >= 0;
        // For others the search gives the place of the next larger one, as its complement.
        return isFirst ? id : FirstIds[~place - 1];
    }
}
