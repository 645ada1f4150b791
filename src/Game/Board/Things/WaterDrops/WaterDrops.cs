using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Water drops are matched like sweets. They then run together and pour into the tray that needs the fewest
/// (<see cref="Trays"/>).
/// </summary>
public sealed class WaterDrops : BoardThing
{
    private WaterDropFlight WaterDropFlight => field ??= Create<WaterDropFlight>();

    private void Make(SceneObject piece)
    {
        SetPicture(piece, "water-drop");
        piece.Name = NameOfFirstColour(",waterDrop");
        piece.SetKind(PieceKind.WaterDrop);
        SweetBadge.OutlineColourless(piece);
        ResetPieceScale(piece);
        LoadSoundSet("EggTraySounds");
    }

    /// <summary>The piece leaves the board as a sweet of any colour, and will come back as one.</summary>
    private void Clear(PieceHit hit)
    {
        Board.PieceLook.SetPieceColour(hit.Piece, Board.ColourBag.DrawColour());
        ClearCell(hit.Cell, hit.Piece);
        // The next fall brings a sweet, so the cell has the code of one that holds it.
        hit.Cell.Code = CellCode.Filled(hit.Cell.Code);
    }

    // ---- Into the trays ----

    /// <summary>
    /// Drops among the matched cells pour into the trays, first into the one that needs the fewest. Trays take them in
    /// threes: of five drops, two stay on the board.
    /// </summary>
    internal IEnumerator<Wait> PourMatched()
    {
        List<Cell> drops = [.. Board.Unsettled.CellsToClear.Where(cell => HoldsKind(cell, PieceKind.WaterDrop))];
        RemoveRemainder(drops);
        var left = drops.Sum(CountUnits);
        var waiting = new Queue<Cell>(drops);
        while (left > 0 && FindNextTray() is { } tray)
        {
            var needs = tray.GetNumber(NeedPart) ?? 0;
            var taken = Math.Min(needs, left);
            left -= taken;
            tray.SetNumber(NeedPart, needs - taken);

            var seen = TakeVisibleDrops(waiting, taken);
            if (seen.Count > 0)
                yield return StartRoutine(WaterDropFlight.Pour(seen, tray));
            yield return Wait.Seconds(WaterDropFlight.RestOfFall);
            yield return StartRoutine(Board.Trays.Fill(tray, missing: needs - taken));
        }
    }

    /// <summary>A drop with a badge such as "+2" counts for several.</summary>
    private static int CountUnits(Cell drop) => SweetBadge.UnitsOf(drop.Piece!);

    private SceneObject? FindNextTray() =>
        Board.Trays.TraysToFill.Where(tray => tray != null && tray.GetNumber(NeedPart) > 0).MinBy(tray => tray.GetNumber(NeedPart));

    /// <summary>
    /// Takes off the list what is over when the drops are shared out in threes. These drops are not cleared.
    /// </summary>
    private void RemoveRemainder(List<Cell> drops)
    {
        var over = drops.Sum(CountUnits) % Trays.DropsPerQuarter;
        foreach (var drop in drops.OrderBy(CountUnits).ToList())
        {
            if (over <= 0)
                return;
            over -= CountUnits(drop);
            drops.Remove(drop);
            Board.Unsettled.CancelClearing(drop);
        }
    }

    /// <summary>The drops that fly into a tray.</summary>
    /// <param name="count">What the tray takes.</param>
    private static List<Cell> TakeVisibleDrops(Queue<Cell> waiting, int count)
    {
        List<Cell> seen = [];
        var room = count;
        while (waiting.TryPeek(out var drop) && drop.Piece != null && CountUnits(drop) <= room)
        {
            room -= CountUnits(drop);
            seen.Add(waiting.Dequeue());
        }

        return seen;
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | ClearedByBomb | HasBadge | BlocksWebs | PassedByJellyMonsters)
    {
        Hit = AtOnce((board, hit) => board.WaterDrops.Clear(hit)),
        Picture = (_, _) => "water-drop",
        Forms =
        [
            new(LevelId.WaterDrop, "water-drop", at => at.Board.WaterDrops.Make(at.Piece))
            {
                FromTop =
                [
                    FromTopKind.Several(FromTopId.WaterDrop) with { PieceCounts = FromTopKind.CountList.Second },
                    FromTopKind.Several(FromTopId.WaterDropByMatches),
                ],
            },
        ],
    };
}
