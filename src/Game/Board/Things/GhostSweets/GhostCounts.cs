using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts collected <see cref="GhostSweets"/> for their tournament, and shows the player how many there were: a number
/// such as "+3" appears where they lay.
/// </summary>
public sealed class GhostCounts : BoardThing
{
    /// <summary>
    /// Off, ghosts are not counted, and no numbers appear, though ghosts still enter. It is off in levels without the
    /// box of ghosts, and once a level is won.
    /// </summary>
    public bool IsEnabled { get; private set; }

    public void SetEnabled(bool isOn) => IsEnabled = isOn;

    /// <summary>A ghost was collected, or became a special.</summary>
    internal void CountOne()
    {
        if (IsEnabled)
            Board.EventCounts.CountGhost();
    }

    /// <summary>After a match of ghosts alone.</summary>
    internal void ShowForMatch(List<Cell> cells)
    {
        if (cells.Count > 0 && cells.TrueForAll(cell => HoldsKind(cell, PieceKind.Ghost)))
            Show(cells[0].Tile.Position, cells.Count);
    }

    /// <summary>After a swap that may match the ghost on a cell.</summary>
    /// <param name="groups">The cells that match with it; none if nothing does.</param>
    internal void ShowForSwap(Cell cell, List<List<Cell>> groups)
    {
        const int shortestMatch = 3;
        List<Cell> matched = [.. groups.SelectMany(group => group), cell];
        if (matched.Count < shortestMatch)
            return;
        var ghosts = matched.Sum(GhostsOn);
        if (ghosts >= shortestMatch)
            Show(cell.Tile.Position, ghosts);
    }

    /// <summary>What matches with a ghost is a ghost, too. Its badge says for how many it counts.</summary>
    private static int GhostsOn(Cell cell) =>
        cell.Piece != null && SweetBadge.HasPart(cell.Piece) ? 1 + SweetBadge.ExtraOf(cell.Piece) : 0;

    /// <summary>The number appears on the board, and fades out.</summary>
    internal void Show(Vector3 place, int count)
    {
        if (!IsEnabled)
            return;
        var shown = Templates.Load("Prefabs/GamePlay/ghost_candy_collection")?.Spawn();
        if (shown == null)
            return;
        shown.Position = place with { Z = -1 };
        shown.Require("txt-score").Require<TextView>().Text = "+" + FormatNumber(count);
        shown.Require("img-ghost").Require<SpriteView>().DoFade(0, 0.5f).SetDelay(1).OnComplete(() => Destroy(shown));
    }
}
