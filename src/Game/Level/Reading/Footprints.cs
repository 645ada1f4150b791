using System.Globalization;

namespace Pelloria.Game;

/// <summary>The cells that the objects of one kind cover; entry i of both lists belongs to object i.</summary>
public sealed class Footprints
{
    private readonly string kind;

    /// <param name="kind">The element that says where the objects stand.</param>
    /// <param name="count">Number of objects.</param>
    public Footprints(string kind, int count)
    {
        this.kind = kind;
        for (var i = 0; i < count; i++)
        {
            Rows.Add([]);
            Columns.Add([]);
        }
    }

    public List<List<int>> Rows { get; } = [];

    public List<List<int>> Columns { get; } = [];

    public int Count => Rows.Count;

    public bool Covers(int row, int column)
    {
        for (var i = 0; i < Rows.Count; i++)
            for (var j = 0; j < Rows[i].Count; j++)
                if (Rows[i][j] == row && Columns[i][j] == column) return true;
        return false;
    }

    /// <summary>The cells of an object, the one that carries it first. None lie on the board when it stands outside.</summary>
    public List<BlockManager> CellsOf(int i) =>
    [
        .. Rows[i].Zip(Columns[i], (row, column) => GamePlay.instance!.CellAt(row, column)
            ?? throw new LevelFault(kind, string.Create(CultureInfo.InvariantCulture, $"there is no cell {row},{column}"))),
    ];
}
