using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Which special a match earns, and on which object it is made.</summary>
public sealed partial class MatchResolver
{
    /// <summary>
    /// Makes the special on the anchor, or on the first plain sweet of the match when a special stands there already:
    /// that sweet then leaves its group and the anchor is cleared in its place.
    /// </summary>
    internal IEnumerator<Wait> MakeSpecialOfMatch(Cell anchor, int special, bool hitsCell, bool isSwipe,
        List<List<Cell>> groups, string shape, bool isAwaited)
    {
        var isGhost = anchor.Piece != null && anchor.Piece.IsKind(PieceKind.Ghost);
        // Ghosts never become colour bombs.
        var made = isGhost && special == Game.SpecialType.ColourBomb ? Game.SpecialType.Wrapper : special;
        IEnumerator<Wait> Make(Cell cell, bool fromAnim) =>
            Board.Specials.TurnIntoSpecial(cell, made, hitsCell, isSwipe, shape: shape, isAwaited: fromAnim);

        var carrier = CarrierOfSpecial(anchor, groups);
        if (carrier is null) groups[0].Add(anchor);
        else if (carrier == anchor) yield return StartRoutine(Make(anchor, isSwipe && isAwaited));
        else
        {
            var group = groups.Find(cells => cells.Contains(carrier))!;
            yield return StartRoutine(Make(carrier, false));
            group.Remove(carrier);
            group.Add(anchor);
        }
    }

    /// <summary>The anchor, or the first plain sweet of the match when a special stands there already; none if there is none.</summary>
    private static Cell? CarrierOfSpecial(Cell anchor, List<List<Cell>> groups) =>
        HoldsKind(anchor, PieceKind.Sweet) || HoldsKind(anchor, PieceKind.Ghost)
            ? anchor
            : groups.SelectMany(group => group).FirstOrDefault(cell => HoldsKind(cell, PieceKind.Sweet));

    /// <summary>What two crossing lines, or a line and a square, earn.</summary>
    private (int Special, string Shape) SpecialOfCrossing(List<List<Cell>> groups)
    {
        if (MatchFinder.HasSquare) return (SpecialType.RocketSquare, SpecialType.Line);
        if (groups.Exists(group => group.Count > 3)) return (SpecialType.ColourBomb, SpecialType.Line);
        return (SpecialType.Wrapper, groups.Exists(IsSplitByAnchor) ? SpecialType.TShape : SpecialType.LShape);
    }

    /// <summary>What a single line or square earns, by its cells beside the anchor.</summary>
    private int SpecialOfGroup(int size)
    {
        if (MatchFinder.HasSquare) return SpecialType.RocketSquare;
        if (size > 3) return SpecialType.ColourBomb;
        return Board.SwipeAxis == VerticalSwipe ? SpecialType.StripeUp : SpecialType.StripeSide;
    }

    /// <summary>Two cells that follow each other lie apart: the anchor sits between them.</summary>
    private static bool IsSplitByAnchor(List<Cell> group)
    {
        for (var i = 1; i < group.Count; i++)
            if (Math.Abs(group[i].Row - group[i - 1].Row) > 1
                || Math.Abs(group[i].Column - group[i - 1].Column) > 1) return true;
        return false;
    }
}
