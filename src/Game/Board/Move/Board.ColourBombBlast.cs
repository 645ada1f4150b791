using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A colour bomb that is cleared sends trails to all sweets of one colour, and clears them.</summary>
public partial class Board
{
    private const int PointsForTarget = 50;

    /// <summary>Seconds until the trails have reached their targets.</summary>
    private const float TrailTime = 1.2f;

    internal IEnumerator<Wait> BlastColourBomb(PieceHit hit)
    {
        var bomb = hit.Cell;
        Goals.Count(OrderId.ColourBomb);
        CountBlast(bomb);
        // Two bombs that were swapped clear the board as a combination.
        List<Cell> targets = [];
        if (!Combinations.IsBombWithBomb)
        {
            StartClip(BoardClips.Instance.ColourBombTrails);
            if (LevelScreen.Instance != null && LevelScreen.Instance.IsPowerInUse)
                ChooseBombColour(hit);
            var found = Blasts.TakeColourOf(bomb);
            targets = found.ToClear;
            SendTrails(hit.Piece, targets);
            AddPoints(PointsForTarget * targets.Count);
            yield return Wait.Seconds(TrailTime);
            Blasts.HitAll(found.ToHit);
        }

        StepHits.Forget(hit.Piece);
        foreach (var target in targets)
        {
            if (target == bomb)
                continue;
            yield return StartRoutine(HitPiece(target, fromBlast: true));
            Unsettled.AddToFall(target.Column);
        }

        // A target's blast may have taken the bomb already.
        if (bomb.Piece == hit.Piece)
            ClearCell(bomb, hit.Piece);
    }

    private void SendTrails(SceneObject bomb, List<Cell> targets)
    {
        var from = bomb.Position - Vector3.UnitZ;
        foreach (var target in targets)
            if (target.Piece != null)
                Combinations.SendTrail(target, from, target.Piece.Position with { Z = from.Z });
    }
}
