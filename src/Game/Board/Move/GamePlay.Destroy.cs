using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The destroy step: clears the cells of <see cref="matchedBlock"/>, one after the other. Blasts add to the list while
/// it is walked. Whoever starts it waits for its end and then lets the board fall.
/// </summary>
public partial class GamePlay
{
    /// <summary>The closing sequence clears the specials that are left one by one.</summary>
    private const int OneByOne = 13;

    /// <summary>Cells that the next destroy step clears.</summary>
    public List<BlockManager> matchedBlock = [];

    [PerStep]
    public bool haveMatch, ping;

    public bool updateMatchedBlockInProgress;

    /// <param name="isMatch">All of it has met: what waits for a special among them does not stay behind on the screen.</param>
    public IEnumerator<Wait> UpdateMatchBlocks(int specialCase = 0, bool delay = false, int mode = 0, bool isMatch = false)
    {
        while (updateMatchedBlockInProgress) yield return Wait.Frame;
        updateMatchedBlockInProgress = true;
        try
        {
            if (matchedBlock.Count > 0)
            {
                PrepareMatched();
                if (CollectionBefore() is { } collection) yield return StartRoutine(collection);
            }

            for (var i = 0; i < matchedBlock.Count; i++)
            {
                var cell = matchedBlock[i];
                if (ClosingSequence.EndIfSkipped()) continue;

                if (cell._Candy == null) continue;
                if (mode == OneByOne) yield return Wait.Seconds(0.2f);
                if (isMatch && KindOn(cell) is var kind && (Trait.Special.Has(kind) || kind is ObjectKind.Cross or ObjectKind.Mystery))
                    foreach (var later in matchedBlock[(i + 1)..]) SleepingSweets.PutToSleep(later);
                yield return StartRoutine(DestroyThisCandy(cell, specialCase));
                affectedColumns.AddOnce(cell._ColumnID);
            }
        }
        finally
        {
            // Also when the walk was stopped: nobody else would ever get a turn.
            matchedBlock.Clear();
            updateMatchedBlockInProgress = false;
        }
    }

    private void PrepareMatched()
    {
        haveMatch = true;
        if (!Score.IsRevealed)
        {
            Score.Reveal();
            // The points of this first match have been counted already.
            if (Score.Points > 0) AddPoints(0);
        }

        matchedBlock = [.. matchedBlock.Distinct()];
        var isHeard = false;
        foreach (var cell in matchedBlock)
        {
            if (cell._Candy == null) continue;
            if (cell._Candy.IsKind(ObjectKind.Pretzel)) AddPoints(250, cell);
            if (isHeard || Goals.Orders.Contains(cell._Candy.Colour() - 1) || cell._Candy.IsKind(ObjectKind.WaterDrop)) continue;
            if (IsHalloweenCandy(cell._Candy)) StartClip(GamePlaySounds.instance.HalloweenCandyBreak);
            else isHeard = true;
        }

        // Ordered candies make their own sounds, as they set out and when they arrive. The first match of a step decides for all.
        if (ping) return;
        BoardSounds.BeginStep();
        if (isHeard) BoardSounds.PlayMatchClip(clearedSteps);
        clearedSteps++;
        ping = true;
    }

    private bool IsHalloweenCandy(SceneObject candy) =>
        UserProfile.CurrentTheme.Contains("Halloween") && IsThemedColour(candy.Colour());

    /// <summary>Drops fly to their tray, or counters burst, before the cells are cleared: whichever stands first in the list.</summary>
    private IEnumerator<Wait>? CollectionBefore()
    {
        foreach (var cell in matchedBlock)
        {
            if (cell._Candy == null) continue;
            if (cell._Candy.IsKind(ObjectKind.WaterDrop)) return Trays.DropProcess();
            if (cell._Candy.IsKind(ObjectKind.Counter)) return Counters.CounterObjectDestroyAnimation();
        }

        return null;
    }

    /// <summary>Queues cells for the destroy step and hits what covers them and, when asked, what is beside them.</summary>
    public void addToMatchedBlock(List<BlockManager> blockToAdd, bool checkForAdjacent = false, int matchFromSwiped = 0,
        bool isFromHammer = false, bool RocketHit = false)
    {
        var bySwipe = matchFromSwiped >= 1;
        foreach (var cell in blockToAdd)
        {
            if (matchedBlock.Contains(cell)) continue;
            // Only its exit takes an ingredient off the board, and a slicer a pineapple: one that is gone could never be collected.
            var isSpared = HoldsKind(cell, ObjectKind.Ingredient) || HoldsKind(cell, ObjectKind.Pineapple);
            // Flowers have answered the rocket already.
            if (cell.IsPlayable && !isSpared && !(RocketHit && Flowers.IsOn(cell))) matchedBlock.Add(cell);
            if (RocketHit && cell.IsPlayable && !isSpared && TakesRocketItself(cell)) continue;
            DowngradeBlockEnergy(cell, checkForAdjacent, fromSwap: true, bySwipe, isFromHammer && !bySwipe);
        }
    }

    /// <summary>A rocket spends itself on a special or a thing, and leaves the layer below alone; unless the thing would not feel it.</summary>
    private static bool TakesRocketItself(BlockManager cell) =>
        KindOn(cell) is not (ObjectKind.None or ObjectKind.Candy or ObjectKind.WaterDrop) and var kind && RuleOf(kind).Hit is not null;
}
