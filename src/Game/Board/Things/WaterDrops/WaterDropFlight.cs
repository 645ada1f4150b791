using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how matched <see cref="WaterDrops"/> run together into a large one, which falls into a tray. Templates and
/// sounds call the drops eggs.
/// </summary>
public sealed class WaterDropFlight : BoardThing
{
    /// <summary>
    /// The size to which drops of a match grow as they run together. The large drop that takes their place begins with
    /// it.
    /// </summary>
    private const float GatheredSize = 1.2f;

    private const float TimeToGather = 0.45f;

    /// <summary>Seconds for which the large drop still falls when <see cref="Pour"/> ends.</summary>
    internal const float RestOfFall = 0.4f;

    /// <summary>
    /// Ends while the large drop is still falling. <see cref="WaterDrops"/> waits until the water is in.
    /// </summary>
    /// <param name="tray">Its tile.</param>
    internal IEnumerator<Wait> Pour(List<Cell> drops, SceneObject tray)
    {
        const float largestSize = 1.5f,
            sizeInTray = 0.5f;
        const float timeToSeeLargeDrop = 0.5f,
            firstPartOfFall = 0.2f,
            timeToFall = firstPartOfFall + RestOfFall,
            half = timeToFall / 2,
            untilFallIsHeard = 0.4f;
        // They meet on the cell of the third drop, or of the last one if there are fewer.
        var meeting = drops[Math.Min(drops.Count, Trays.DropsPerQuarter) - 1];
        RunTogether(drops, meeting);
        yield return Wait.Seconds(TimeToGather);
        if (SpawnLargeDrop(meeting) is not { } drop)
            yield break;
        PlaySound(GetSound("EggTraySounds", "egg_fly"), untilFallIsHeard);
        yield return Wait.Seconds(timeToSeeLargeDrop);

        drop.DoScale(largestSize, half)
            .SetEase(Ease.Linear)
            .OnComplete(() => drop.DoScale(sizeInTray, half).SetEase(Ease.Linear));
        var place = tray.Position with { Z = drop.Position.Z };
        drop.DoPath([place + new Vector3(0, 0.5f, 0), place], timeToFall)
            .SetEase(Ease.Linear)
            .OnComplete(() => SweetCopies.Return(drop));
        yield return Wait.Seconds(firstPartOfFall);
    }

    private static void RunTogether(List<Cell> drops, Cell meeting)
    {
        const float untilLargeDropIsThere = TimeToGather + 0.05f;
        foreach (var cell in drops)
        {
            if (!HoldsKind(cell, PieceKind.WaterDrop))
                continue;
            cell.Piece!.SetActive(false);
            var place = cell.Tile.Position - new Vector3(0, 0, 0.1f);
            var drop = ParticleSpawner.ParticlePool.Spawn("Egg", position: place);
            if (drop == null)
                continue;
            drop.LocalScale = Vector3.One;
            drop.DoScale(GatheredSize, 0.2f).SetEase(Ease.OutSine);
            drop.DoMove(meeting.Tile.Position, untilLargeDropIsThere)
                .SetEase(Ease.Linear)
                .OnComplete(() => ParticleSpawner.ParticlePool.Despawn(drop));
        }
    }

    private static SceneObject? SpawnLargeDrop(Cell cell)
    {
        var inFront = cell.Tile.Position - new Vector3(0, 0, 5);
        var drop = ParticleSpawner.ParticlePool.Spawn(SweetCopies.CopyTemplate, position: inFront);
        if (drop == null)
            return null;
        SweetCopies.Reset(drop);
        SetPicture(drop, "water-drop");
        drop.SetLayer(FlightLayer, withChildren: true);
        drop.LocalScale = new Vector3(GatheredSize);
        return drop;
    }
}
