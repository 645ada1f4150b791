using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Two colour bombs that are swapped clear nearly everything, and hit every cover once.</summary>
public sealed class TwoBombs : Combination
{
    /// <summary>
    /// Seconds in which the light of both flies to the middle of the board. A second after that, the sound
    /// "fivePlusFive" bangs.
    /// </summary>
    private const float FlightTime = 0.4f;

    /// <summary>Stays true until the next step of the cascade.</summary>
    [field: PerStep]
    internal bool AreGoingOff { get; private set; }

    internal IEnumerator<Wait> Play(Swap swap)
    {
        const float timeToMeet = FlightTime + 0.7f,
            timeToSeeHits = 0.3f;

        Board.Goals.CountCollected(OrderId.ColourBombWithColourBomb);
        Board.Goals.CountCollected(OrderId.ColourBomb, 2);
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        BeginCombination(swap, score: 15000);

        // From now on, neither bomb looks for a colour of its own.
        AreGoingOff = true;
        Board.HitAndQueue([swap.Target], HitCause.Combination);
        foreach (var cell in swap.Cells)
            if (cell.Piece != null)
                Hide(cell.Piece);
        StartRoutine(MeetInTheMiddle(swap.Target));
        yield return Wait.Seconds(timeToMeet);

        StartRoutine(DarkenBoard());
        Board.HitAndQueue(HitEveryCover(), HitCause.Combination);
        yield return Wait.Seconds(timeToSeeHits);
        yield return StartRoutine(ClearQueuedCells());
        EndCombination();
    }

    /// <summary>
    /// The board is dark until the player can move again, but no longer than 2 seconds. The sticks fade out meanwhile.
    /// Once all sweets are gone, they would shine alone in the dark.
    /// </summary>
    private IEnumerator<Wait> DarkenBoard()
    {
        const float darkTime = 2;
        var end = Clock.GameTime + darkTime;
        StartRoutine(Board.Dimming.DimDeeply(darkTime));
        Board.Spotlight.HideSticks();
        while (Clock.GameTime < end && !InputController.IsInputEnabled)
            yield return Wait.Frame;
        Board.Dimming.LightUp();
    }

    /// <returns>The cells that are cleared.</returns>
    private List<Cell> HitEveryCover()
    {
        List<Cell> cleared = [];
        foreach (var cell in Grid)
        {
            // Asked before the hit, which may free what it covers.
            if (cell.IsPlayable && (cell.Piece == null || Trait.ClearedByTwoBombs.Has(cell.Piece.Kind())))
                cleared.Add(cell);
            Board.HitCell(cell);
        }

        return cleared;
    }

    private static void Hide(SceneObject bomb)
    {
        bomb.Require<SpriteView>().Enabled = false;
        var sparkle = bomb.Get<ColourBombSparkle>();
        if (sparkle != null)
            sparkle.Enabled = false;
    }

    /// <summary>A light flies to the middle of the board, and bursts there.</summary>
    private IEnumerator<Wait> MeetInTheMiddle(Cell cell)
    {
        const float timeUntilBurst = FlightTime + 0.55f;

        PlaySound(BoardClips.Instance.TwoColourBombs);
        var middle = Board.BoardCentre;
        var light = ParticleSpawner.ParticlePool.Spawn("5-matchobject", position: cell.Tile.Position - Vector3.UnitZ);
        if (light != null)
            light.DoMove(middle, FlightTime).SetEase(Ease.OutSine);
        yield return Wait.Seconds(timeUntilBurst);
        var place = light != null ? light.Position : middle;
        ParticleSpawner.ParticlePool.Spawn("rainbow+rainbow", position: place - Vector3.UnitZ);
    }
}
