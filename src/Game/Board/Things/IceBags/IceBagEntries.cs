using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// <see cref="IceBags"/> sink through the board to an exit. This says where new ones may enter from the top, and when
/// one has to.
/// </summary>
public sealed class IceBagEntries : BoardThing
{
    /// <summary>How the level calls the colours from 1 on. It calls ice bags diamonds.</summary>
    private static readonly string[] ColourNames = ["Blue", "Orange", "Purple", "Yellow", "Green", "Red", "Pink"];

    /// <summary>For each colour, from 1 on: the columns where its bags may enter at the top.</summary>
    private List<int>[] iceBagEntryColumns = [];

    /// <summary>
    /// False until the first sweets have fallen into place. Before that, a missing bag is not replaced.
    /// </summary>
    private bool areMissingBagsReplaced;

    internal void Read(LevelDocument document) =>
        iceBagEntryColumns = [
            .. ColourNames.Select(name => Board.EntriesAndExits.EntryColumns(document, name + "DiamondEntryCol")),
        ];

    internal bool CanEnter(Cell cell, int colour)
    {
        var columns = iceBagEntryColumns.ElementAtOrDefault(colour - 1) ?? [];
        return cell.Row == 0
            && (Board.NeededFromTop.MayMissingIceBagEnter(cell.Column) || columns.Contains(cell.Column));
    }

    internal void StartReplacing() => areMissingBagsReplaced = true;

    /// <summary>No bag is left, and one that enters in this column can sink down to an exit.</summary>
    internal bool AreBagsMissingIn(int column) =>
        areMissingBagsReplaced
        && Board.IceBags.IceBagsOnBoard.Count == 0
        && Board.IceBagExits.AnyIn(column)
        && Array.Exists(iceBagEntryColumns, columns => columns.Contains(column));
}
