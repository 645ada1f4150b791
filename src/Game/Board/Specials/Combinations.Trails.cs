using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Colour trails fly from a colour bomb to its targets: a burst there, and for some pairs a new special.
/// </summary>
public sealed partial class Combinations
{
    private const float TrailTime = 1;

    // What a trail makes of its target.
    private const string IntoStripe = "stripe", IntoWrapper = "bomb", IntoWrapperPlus = "plus", IntoRockets = "boxRocket";

    private const float TrailDepth = -5;

    private static Vector3 TrailStart(Cell bomb) => bomb.Tile.Position + new Vector3(0, 0, TrailDepth);

    private static Vector3 OverPiece(Cell target) => target.Piece!.Position with { Z = TrailDepth };

    private static Vector3 OverCell(Cell target) => target.Tile.Position with { Z = TrailDepth };

    /// <summary>The trail goes on coming nearer, so that it passes over everything.</summary>
    private static Vector3 OverPieceFar(Cell target) => target.Piece!.Position with { Z = TrailDepth * 2 };

    // ---- Colour trails ----

    /// <summary>Sends a trail to each target. If it names a special, the piece there becomes it as the trail lands.</summary>
    private IEnumerator<Wait> SendTrails(List<Cell> targets, Vector3 from, Func<Cell, Vector3> end,
        string makes)
    {
        if (targets.Count == 0) yield break;
        StartClip(BoardClips.Instance.ColourBombTrails);
        foreach (var target in targets)
            if (target.Piece != null) SendTrail(target, from, end(target), makes);
        yield return Wait.Seconds(TrailTime);
    }

    internal void SendTrail(Cell target, Vector3 from, Vector3 to, string makes)
    {
        var colour = Math.Max(target.Piece!.Colour(), 1).ToString(CultureInfo.InvariantCulture);
        var trail = ParticleSpawner.ParticlePool.Spawn("five match trail-" + colour, position: from);
        // The landing does its work without a picture too.
        if (trail == null) trail = new SceneObject("trail") { Position = from };
        trail.GetOrAdd<ColourBombTrail>().StartAnimation(from, to);
        StartRoutine(LandTrail(trail, target, makes.Length > 0, makes));
    }

    /// <param name="makes">What the combination makes of the target.</param>
    private IEnumerator<Wait> LandTrail(SceneObject trail, Cell cell, bool isWithPower, string makes)
    {
        var depth = trail.Position.Z - 6;
        yield return Wait.Seconds(TrailTime);
        var colour = cell.Piece == null ? 1 : Math.Max(cell.Piece.Colour(), 1);
        ParticleSpawner.ParticlePool.Spawn("updated match 5-" + colour.ToString(CultureInfo.InvariantCulture),
            position: cell.Tile.Position with { Z = depth });
        // Later, so that the particles that it left on its way can fade out.
        ParticleSpawner.ParticlePool.Despawn(trail, 0.6f);
        if (isWithPower)
        {
            Board.EventCounts.CountForBlastTournament(0.5f, cell);
            var (special, shape) = SpecialOfTrail(makes);
            yield return StartRoutine(Board.Specials.TurnIntoSpecial(cell, special, byMove: true, shape: shape));
            Board.Specials.LetNextBeHeard();
        }

        yield return Wait.Seconds(0.3f);
    }

    private static (int Special, string Shape) SpecialOfTrail(string name) => name switch
    {
        IntoWrapperPlus => (SpecialType.WrapperPlus, SpecialType.Line),
        IntoWrapper => (SpecialType.Wrapper, SpecialType.Line),
        IntoStripe => (Specials.StripeOfChance(), SpecialType.Line),
        IntoRockets => (SpecialType.RocketSquare, SpecialType.SingleRocket),
        _ => (0, SpecialType.Line),
    };
}
