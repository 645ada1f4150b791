using System.Collections;
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Writes the value of a field for <see cref="LevelDump"/>, the same on every system. Things on the board are written
/// as the cells that they cover, with what a level says about them.
/// </summary>
internal static class DumpedValue
{
    internal static string Of(object? value) =>
        value switch
        {
            null => "none",
            string words => words,
            Cell cell => cell.ToString(),
            SceneObject found => found.Name,
            Stick stick => $"{stick.First}-{stick.Second} {(stick.IsBreakable ? stick.HitsLeft : "unbreakable")}",
            TeleportChain chain => Of(chain.Ends),
            JamPlate plate => $"{Of(plate.Cells)} {Of(plate.Colours)}",
            BigBomb bomb => Of(bomb.Cells),
            Bird bird => Of(bird.Cells),
            Cone cone => Of(cone.Cells),
            SlottedThing ring => Of(ring.Cells),
            Popsicle popsicle => Of(popsicle.Cells),
            Honeycomb comb => $"{Of(comb.Cells)} colour {comb.Colour} count {comb.SweetsLeft}",
            OrderTally tally => Of(tally.Count),
            Footprints footprints => Of(footprints.CellsOfThings.Select(cells => cells.Select(WritePlace))),
            IDictionary pairs => string.Join(", ", pairs.Keys.Cast<object>().Select(key => $"{key}: {Of(pairs[key])}")),
            IEnumerable list => "[" + string.Join(", ", list.Cast<object?>().Select(Of)) + "]",
            IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
            _ => value.ToString() ?? "",
        };

    private static string WritePlace((int Row, int Column) cell) => $"{cell.Row},{cell.Column}";
}
