using System.Globalization;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>The board of a level, as its document has it.</summary>
/// <param name="Codes">What each cell is made of (<see cref="CellCode"/>), row by row.</param>
/// <param name="ThingRows">
/// The ids of what stands on the cells (<see cref="LevelId"/>). These rows may be shorter than those of the cells, or
/// missing.
/// </param>
public sealed record LevelGrid(List<int[]> Codes, List<int[]> ThingRows)
{
    public LevelGrid(LevelDocument level)
        : this(Read(level, "BlockTag"), Read(level, "CandyTag")) { }

    public int Rows => Codes.Count;

    /// <summary>Those of the longest row.</summary>
    public int Columns => Codes.Max(row => row.Length);

    /// <returns>0 for any sweet.</returns>
    public int ThingAt(int row, int column) =>
        row < ThingRows.Count && column < ThingRows[row].Length ? ThingRows[row][column] : 0;

    private static List<int[]> Read(LevelDocument level, string rows) => level.GetRows(rows).ConvertAll(ToNumbers);

    internal static int[] ToNumbers(string text) =>
        Array.ConvertAll(text.Split(','), number => int.Parse(number, CultureInfo.InvariantCulture));
}
