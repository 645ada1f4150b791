namespace Pelloria.Game;

/// <summary>
/// Finds what matches with one cell, the anchor: like objects along its row and its column, or a square with the anchor
/// in one corner. Objects are alike when their whole names are equal, so a stripe matches the candies of its colour and
/// a marked object does not.
/// </summary>
public partial class GamePlay
{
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
