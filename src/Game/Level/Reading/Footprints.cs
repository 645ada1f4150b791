namespace Pelloria.Game;

/// <summary>The cells that the objects of one kind cover; entry i of both lists belongs to object i.</summary>
public sealed class Footprints
{
    /// <param name="count">Number of objects.</param>
    public Footprints(int count)
    {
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
}
