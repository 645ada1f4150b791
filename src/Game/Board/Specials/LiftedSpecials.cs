using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows new specials above the darkness that a blast beside them spreads over the board, so that players see what they
/// have made.
/// </summary>
public sealed class LiftedSpecials : BoardPart
{
    /// <param name="look">The special, or the part of it that is seen.</param>
    internal void LiftForAMoment(SceneObject look, bool withChildren = true)
    {
        look.SetLayer(LitLayer, withChildren);
        StartRoutine(Restore(look, withChildren));
    }

    private static IEnumerator<Wait> Restore(SceneObject look, bool withChildren)
    {
        const float timeToBeSeen = 0.5f;
        yield return Wait.Seconds(timeToBeSeen);
        if (look != null)
            look.SetLayer(BoardLayer, withChildren);
    }

    /// <summary>The whole board is about to turn dark. New specials that are lifted now would shine alone.</summary>
    internal void RestoreAll()
    {
        foreach (var cell in Grid)
        {
            if (cell.Piece == null)
                continue;
            foreach (var part in cell.Piece.SelfAndDescendants())
                if (part.Layer == LitLayer)
                    part.Layer = BoardLayer;
        }
    }
}
