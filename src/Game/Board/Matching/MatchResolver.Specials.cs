using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Which special a match earns, and on which object it is made.</summary>
public sealed partial class MatchResolver
{
    /// <summary>
    /// Makes the special on the anchor, or on the first plain candy of the match when a special stands there already:
    /// that candy then leaves its group and the anchor is cleared in its place.
    /// </summary>
    internal IEnumerator<Wait> AddPowerEffectToProperCandy(BlockManager blockItem, int PowerType, bool Downgrade, bool isSwipe,
        List<List<BlockManager>> MatchBlockList, string wrapperShape, bool isFromAnim)
    {
        var isGhost = blockItem._Candy != null && blockItem._Candy.IsKind(ObjectKind.Ghost);
        // Ghosts never become colour bombs.
        var power = isGhost && PowerType == Game.PowerType.ColourBomb ? Game.PowerType.Wrapper : PowerType;
        IEnumerator<Wait> Make(BlockManager cell, bool fromAnim) =>
            Board.Specials.AddPowerEffectToCandy(cell, power, Downgrade, isSwipe, wrapperShape: wrapperShape, isFromAnim: fromAnim);

        var carrier = CarrierOfSpecial(blockItem, MatchBlockList);
        if (carrier is null) MatchBlockList[0].Add(blockItem);
        else if (carrier == blockItem) yield return StartRoutine(Make(blockItem, isSwipe && isFromAnim));
        else
        {
            var group = MatchBlockList.Find(cells => cells.Contains(carrier))!;
            yield return StartRoutine(Make(carrier, false));
            group.Remove(carrier);
            group.Add(blockItem);
        }
    }

    /// <summary>The anchor, or the first plain candy of the match when a special stands there already; none if there is none.</summary>
    private static BlockManager? CarrierOfSpecial(BlockManager anchor, List<List<BlockManager>> groups) =>
        HoldsKind(anchor, ObjectKind.Candy) || HoldsKind(anchor, ObjectKind.Ghost)
            ? anchor
            : groups.SelectMany(group => group).FirstOrDefault(cell => HoldsKind(cell, ObjectKind.Candy));

    /// <summary>What two crossing lines, or a line and a square, earn.</summary>
    private (int Power, string Shape) PowerOfCrossing(List<List<BlockManager>> groups)
    {
        if (MatchFinder.HasSquare) return (PowerType.RocketSquare, PowerType.Line);
        if (groups.Exists(group => group.Count > 3)) return (PowerType.ColourBomb, PowerType.Line);
        return (PowerType.Wrapper, groups.Exists(IsSplitByAnchor) ? PowerType.TShape : PowerType.LShape);
    }

    /// <summary>What a single line or square earns, by its cells beside the anchor.</summary>
    private int PowerOfGroup(int size)
    {
        if (MatchFinder.HasSquare) return PowerType.RocketSquare;
        if (size > 3) return PowerType.ColourBomb;
        return Board.TouchSwipeDirection == VerticalSwipe ? PowerType.StripeUp : PowerType.StripeSide;
    }

    /// <summary>Two cells that follow each other lie apart: the anchor sits between them.</summary>
    private static bool IsSplitByAnchor(List<BlockManager> group)
    {
        for (var i = 1; i < group.Count; i++)
            if (Math.Abs(group[i]._RowID - group[i - 1]._RowID) > 1
                || Math.Abs(group[i]._ColumnID - group[i - 1]._ColumnID) > 1) return true;
        return false;
    }
}
