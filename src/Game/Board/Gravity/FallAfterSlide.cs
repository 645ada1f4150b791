using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a column fall that a piece has slid out of, or into, and fills it from above. It goes like a fall of the whole
/// board (<see cref="Gravity"/>), but painters fall as well.
/// </summary>
public sealed class FallAfterSlide : BoardPart
{
    /// <summary>Pieces that went through teleports in this step.</summary>
    [PerStep]
    private List<SceneObject> teleportedPieces = [];

    /// <returns>Whether anything has fallen.</returns>
    internal bool DropAlong(FallPath path)
    {
        var gaps = new ColumnGaps();
        var hasFallen = FillGaps(path, gaps);
        gaps.Reachable.ForEach(Board.Refill.FillSingleCell);
        gaps.CutOff.ForEach(Board.SideFill.AddGapAfterSlide);
        return hasFallen;
    }

    /// <summary>Goes from the lowest cell up, and lets each piece fall into the lowest gap that it can reach.</summary>
    /// <param name="gaps">Gets the gaps that are left.</param>
    /// <returns>Whether anything has fallen.</returns>
    private bool FillGaps(FallPath path, ColumnGaps gaps)
    {
        var hasFallen = false;
        foreach (var cell in path.FromBelow)
        {
            var passage = Board.Passages.Of(cell, gaps.HasReachable, path.IsChain, paintersFall: true);
            if (passage == Passage.Falls)
            {
                var usesTeleport = path.HasTeleportBetween(cell, gaps.Lowest);
                // Teleports can lead back up. A piece that comes by for the second time would go round for ever, so
                // this fall ends here.
                var comesAgain = usesTeleport && !teleportedPieces.AddOnce(cell.Piece!);
                if (comesAgain)
                    return hasFallen;
                // In a plain column, arrows do nothing for pieces that fall after a slide. They act on the new sweets
                // alone. Players know them so.
                Board.Gravity.FallInto(gaps.Lowest, cell, path, passesArrows: path.IsChain);
                hasFallen = true;
            }

            gaps.Pass(cell, passage);
        }

        return hasFallen;
    }
}
