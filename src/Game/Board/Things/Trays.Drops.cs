using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Water drops are matched like sweets. They then run together and pour into the tray that needs the fewest.
/// </summary>
public sealed partial class Trays
{
    internal static ThingRules DropRow => new(Sweet | TakenByBomb | Counted | KeepsWebsOff | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Trays.ClearDrop(hit)),
        Picture = (_, _) => "water-drop",
        Forms =
        [
            new(LevelId.WaterDrop, "water-drop", at => at.Board.Trays.MakeDrop(at.Piece))
            {
                FromTop =
                [
                    FromTopKind.Several(FromTopId.WaterDrop) with { PieceCounts = FromTopKind.CountList.Second },
                    FromTopKind.Several(FromTopId.WaterDropByMatches),
                ],
            },
        ],
    };

    /// <summary>
    /// The size to which drops of a match grow as they run together. The large drop that takes their place begins with
    /// it.
    /// </summary>
    private const float GatheredSize = 1.2f;

    private void MakeDrop(SceneObject piece)
    {
        SetPicture(piece, "water-drop");
        piece.Name = NameOfFirstColour(",waterDrop");
        piece.SetKind(PieceKind.WaterDrop);
        SetBadgeOutline(piece);
        ResetPieceScale(piece);
        LoadSoundSet("EggTraySounds");
    }

    /// <summary>A drop becomes a spare sweet of any colour. Its cell keeps the code that it has.</summary>
    private void ClearDrop(PieceHit hit)
    {
        var code = hit.Cell.Code;
        ExchangeColour(hit.Piece, Board.DrawColour(), isSpare: true);
        ClearCell(hit.Cell, hit.Piece);
        hit.Cell.Code = code;
    }

    /// <summary>Drops among the matched cells pour into the trays, first into the one that needs the fewest.</summary>
    internal IEnumerator<Wait> PourMatchedDrops()
    {
        List<Cell> drops = [.. Board.Unsettled.CellsToClear.Where(cell => HoldsKind(cell, PieceKind.WaterDrop))];
        HoldBackDrops(drops);
        var unitsLeft = drops.Sum(drop => SweetBadge.UnitsOf(drop.Piece!));
        while (unitsLeft > 0 && NextToFill() is { } tray)
        {
            var needs = tray.CountOf(Need) ?? 0;
            var taken = Math.Min(needs, unitsLeft);
            var needsAfter = needs - taken;
            unitsLeft -= taken;
            tray.SetCount(Need, needsAfter);

            var gathered = GatherDrops(drops, taken);
            if (gathered.Count > 0)
                yield return StartRoutine(PourDrops(gathered, tray));
            yield return StartRoutine(ShowFilling(needsAfter, tray, fromPower: false));
        }
    }

    /// <summary>
    /// Trays take drops in threes. Drops that are over stay on the board, those that count for the fewest first.
    /// </summary>
    private void HoldBackDrops(List<Cell> drops)
    {
        var unitsOver = drops.Sum(drop => SweetBadge.UnitsOf(drop.Piece!)) % QuarterUnits;
        foreach (var drop in drops.OrderBy(drop => SweetBadge.UnitsOf(drop.Piece!)).ToList())
        {
            if (unitsOver <= 0)
                return;
            unitsOver -= SweetBadge.UnitsOf(drop.Piece!);
            drops.Remove(drop);
            Board.Unsettled.Spare(drop);
        }
    }

    private SceneObject? NextToFill() =>
        TraysToFill.Where(tray => tray != null && tray.CountOf(Need) > 0).MinBy(tray => tray.CountOf(Need));

    /// <summary>Takes the drops that go into one tray off the list.</summary>
    /// <param name="units">How many the tray takes. A drop with a badge counts for several.</param>
    private List<Cell> GatherDrops(List<Cell> drops, int units)
    {
        List<Cell> gathered = [];
        var unitsLeft = units;
        foreach (var drop in drops.ToList())
        {
            var isFull = unitsLeft <= 0 || drop.Piece == null || SweetBadge.UnitsOf(drop.Piece) > unitsLeft;
            if (isFull)
                break;
            unitsLeft -= SweetBadge.UnitsOf(drop.Piece!);
            gathered.Add(drop);
            drops.Remove(drop);
        }

        return gathered;
    }

    /// <summary>Drops run together into a large one, which falls into the tray.</summary>
    private IEnumerator<Wait> PourDrops(List<Cell> gathered, SceneObject tray)
    {
        var meeting = gathered[Math.Min(gathered.Count, QuarterUnits) - 1];
        StartRoutine(RunTogether(gathered, meeting));
        yield return Wait.Seconds(0.45f);
        if (SpawnLargeDrop(meeting) is not { } drop)
            yield break;
        StartClip(GetSound("EggTraySounds", "egg_fly"), 0.4f);
        yield return Wait.Seconds(0.5f);

        drop.DoScale(1.5f, 0.3f).SetEase(Ease.Linear).OnComplete(() => drop.DoScale(0.5f, 0.3f).SetEase(Ease.Linear));
        var place = tray.Position with { Z = drop.Position.Z };
        drop.DoPath([place + new Vector3(0, 0.5f, 0), place], 0.6f)
            .SetEase(Ease.Linear)
            .OnComplete(() => SweetCopies.Return(drop));
        yield return Wait.Seconds(0.2f);
    }

    private static SceneObject? SpawnLargeDrop(Cell cell)
    {
        var inFront = cell.Tile.Position - new Vector3(0, 0, 5);
        var drop = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: inFront);
        if (drop == null)
            return null;
        SweetCopies.Reset(drop);
        SetPicture(drop, "water-drop");
        drop.SetLayer(FlightLayer, withChildren: true);
        drop.LocalScale = new Vector3(GatheredSize);
        return drop;
    }

    private IEnumerator<Wait> RunTogether(List<Cell> drops, Cell meeting)
    {
        foreach (var cell in drops)
        {
            if (!HoldsKind(cell, PieceKind.WaterDrop))
                continue;
            cell.Piece!.SetActive(false);
            var drop = ParticleSpawner.ParticlePool.Spawn(
                "Egg",
                position: cell.Tile.Position - new Vector3(0, 0, 0.1f)
            );
            if (drop == null)
                continue;
            drop.LocalScale = Vector3.One;
            drop.DoScale(GatheredSize, 0.2f).SetEase(Ease.OutSine);
            // Until the large drop is there.
            drop.DoMove(meeting.Tile.Position, 0.5f)
                .SetEase(Ease.Linear)
                .OnComplete(() => ParticleSpawner.ParticlePool.Despawn(drop));
        }

        yield return Wait.Frame;
    }
}
