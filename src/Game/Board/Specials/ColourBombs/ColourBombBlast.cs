using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a colour bomb does when something else than a swap clears it: it sends trails to all sweets of one colour, and
/// clears them.
/// </summary>
public sealed class ColourBombBlast : BoardPart
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForTarget = 50;

    private FiredBombColour FiredColour => field ??= Create<FiredBombColour>();

    internal IEnumerator<Wait> Blast(PieceHit hit)
    {
        Board.Goals.CountCollected(OrderId.ColourBomb);
        // Two bombs that were swapped clear the board as a combination. By itself, neither takes more than its own
        // cell.
        List<Cell> targets = [];
        if (!Board.Combinations.AreTwoBombsGoingOff)
        {
            var taken = TakeTargets(hit);
            targets = taken.ToClear.FindAll(cell => cell != hit.Cell);
            yield return StartRoutine(StrikeWithTrails(hit.Piece, taken));
        }

        // The hit that has set the bomb off must not keep it from being cleared.
        Board.StepHits.Remove(hit.Piece);
        List<Cell> toClear = [.. targets];
        StartRoutine(Board.EarlyHiddenSweets.FollowBlast(hit.Cell, targets, toClear));
        foreach (var target in targets)
        {
            yield return StartRoutine(Board.HitPiece(target, fromSingleSpecial: true));
            toClear.Remove(target);
            QueueFall(target);
        }

        ClearCell(hit.Cell, hit.Piece);
    }

    private ColourBombTargets.Found TakeTargets(PieceHit hit)
    {
        if (ArePowersDisabled)
            FiredColour.Choose(hit);
        // From now on the bomb is a plain sweet. It doesn't go off again, and is hit with those of its colour.
        ColourBombs.Defuse(hit.Piece);
        var nameOfColour = hit.Piece.PlainName();
        return Board.ColourBombTargets.CollectNamed(nameOfColour, hit.Cell);
    }

    /// <summary>Hits the covers of all cells that are taken. What stands there is cleared afterwards.</summary>
    private IEnumerator<Wait> StrikeWithTrails(SceneObject bomb, ColourBombTargets.Found taken)
    {
        const float timeToSeeBursts = 0.2f;

        SendTrails(bomb, taken.ToClear);
        AddPoints(PointsForTarget * taken.ToClear.Count);
        yield return Wait.Seconds(ColourBombTrails.TrailTime + timeToSeeBursts);
        Board.Blasts.HitAll(taken.ToHit);
    }

    private void SendTrails(SceneObject bomb, List<Cell> targets)
    {
        PlaySound(BoardClips.Instance.ColourBombTrails);
        var from = bomb.Position - Vector3.UnitZ;
        foreach (var target in targets)
            if (target.Piece != null)
                Board.ColourBombTrails.Send(target, from, target.Piece.Position with { Z = from.Z });
    }
}
