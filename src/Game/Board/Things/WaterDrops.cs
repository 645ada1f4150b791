using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Water drops are matched like sweets. They then run together and pour into the tray that needs the fewest
/// (<see cref="Trays"/>).
/// </summary>
public sealed class WaterDrops : ThingOnBoard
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
        // Clearing would change it.
        var code = hit.Cell.Code;
        Board.PieceLook.SetPieceColour(hit.Piece, Board.ColourBag.DrawColour());
        ClearCell(hit.Cell, hit.Piece);
        hit.Cell.Code = code;
    }

    /// <summary>Drops among the matched cells pour into the trays, first into the one that needs the fewest.</summary>
    internal IEnumerator<Wait> PourMatched()
    {
        const float untilWaterIsIn = 0.4f;
        var drops = TakeMatchedDrops();
        var unitsLeft = drops.Sum(UnitsOf);
        while (unitsLeft > 0 && NextToFill() is { } tray)
        {
            var needs = tray.CountOf(Need) ?? 0;
            var taken = Math.Min(needs, unitsLeft);
            var needsAfter = needs - taken;
            unitsLeft -= taken;
            tray.SetCount(Need, needsAfter);

            var gathered = TakeDrops(drops, taken);
            if (gathered.Count > 0)
                yield return StartRoutine(WaterDropFlight.Pour(gathered, tray));
            yield return Wait.Seconds(untilWaterIsIn);
            yield return StartRoutine(Board.Trays.FillTo(needsAfter, tray));
        }
    }

    /// <summary>A drop with a badge counts for several.</summary>
    private static int UnitsOf(Cell drop) => SweetBadge.UnitsOf(drop.Piece!);

    private SceneObject? NextToFill() =>
        Board.Trays.TraysToFill.Where(tray => tray != null && tray.CountOf(Need) > 0).MinBy(tray => tray.CountOf(Need));

    /// <summary>
    /// Trays take drops in threes, and what is over stays on the board. Of four matched drops this is one, of five two.
    /// Drops with a badge, which count for several, go into the trays first.
    /// </summary>
    private Queue<Cell> TakeMatchedDrops()
    {
        List<Cell> drops = [.. Board.Unsettled.CellsToClear.Where(cell => HoldsKind(cell, PieceKind.WaterDrop))];
        var unitsOver = drops.Sum(UnitsOf) % Trays.DropsPerQuarter;
        foreach (var drop in drops.OrderBy(UnitsOf).ToList())
        {
            if (unitsOver <= 0)
                break;
            unitsOver -= UnitsOf(drop);
            drops.Remove(drop);
            Board.Unsettled.CancelClearing(drop);
        }

        return new Queue<Cell>(drops);
    }

    /// <summary>Takes the drops that go into one tray.</summary>
    /// <param name="units">How many the tray takes.</param>
    private static List<Cell> TakeDrops(Queue<Cell> drops, int units)
    {
        List<Cell> taken = [];
        var unitsLeft = units;
        while (drops.TryPeek(out var drop) && drop.Piece != null && UnitsOf(drop) <= unitsLeft)
        {
            unitsLeft -= UnitsOf(drop);
            taken.Add(drops.Dequeue());
        }

        return taken;
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | TakenByBomb | Counted | KeepsWebsOff | WalkedOver)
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
