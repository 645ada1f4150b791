using System.Globalization;

namespace Pelloria.Game;

/// <summary>A row or a column of the board that moves, see <see cref="Conveyors"/>.</summary>
/// <param name="Id">The number of the row or column.</param>
/// <param name="RunsForward">It takes its pieces to the right or down. Otherwise they go to the left or up.</param>
/// <param name="Interval">Moves or seconds from one run to the next; 0 if it is never due.</param>
public sealed record Lane(bool IsRow, int Id, bool RunsForward, int Interval)
{
    internal bool Contains(Cell cell) => (IsRow ? cell.Row : cell.Column) == Id;

    /// <summary>Written boards have lanes as "row:2:forward:3" or "column:0:back:1".</summary>
    public static Lane Parse(string text)
    {
        var parts = text.Split(':');
        return new Lane(
            IsRow: parts[0] == "row",
            Id: int.Parse(parts[1], CultureInfo.InvariantCulture),
            RunsForward: parts[2] == "forward",
            Interval: int.Parse(parts[3], CultureInfo.InvariantCulture)
        );
    }

    public override string ToString() =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{(IsRow ? "row" : "column")}:{Id}:{(RunsForward ? "forward" : "back")}:{Interval}"
        );
}
