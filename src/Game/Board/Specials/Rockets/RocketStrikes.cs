using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>What small rockets do where they strike. <see cref="Rockets"/> fires them.</summary>
public sealed class RocketStrikes : BoardPart
{
    /// <summary>Of all strikes of a volley, only so many are heard.</summary>
    private const int HeardStrikes = 5;

    /// <summary>
    /// All rockets of a volley strike at once. Afterwards, what is to be cleared is queued for
    /// <see cref="Clearing.Run"/>.
    /// </summary>
    internal IEnumerator<Wait> Strike(List<Cell> targets, int colour, RocketVolley volley)
    {
        const float timeToSeeSpecials = 0.5f;

        Show(targets, colour, volley);
        // A jar that is struck has one less to collect. It is not hit like other targets.
        var jars = targets.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.CollectorJar));
        jars.ForEach(Board.CollectorJars.ReduceNeed);

        var others = targets.FindAll(target => !jars.Contains(target));
        // What no blast harms does something of its own: a flower ripens into a doll, the glass of a butterfly breaks.
        foreach (var target in others.Where(target => target.IsPlayable))
            Board.DirectStrikes.Strike(target);
        if (volley.PickSpecial is not null)
            yield return Wait.Seconds(timeToSeeSpecials);
        others.ForEach(Hit);
    }

    /// <summary>Shows the strikes, and makes specials of the targets if the volley does so.</summary>
    private void Show(List<Cell> targets, int colour, RocketVolley volley)
    {
        for (var i = 0; i < targets.Count; i++)
        {
            if (i < HeardStrikes)
                PlaySound(BoardClips.Instance.RocketHit, delay: 0.05f);
            SpawnEffectOver(targets[i], "rocket_box_collide", above: 0.5f);
            if (volley.PickSpecial is not null)
                StartRoutine(Board.Specials.TurnIntoSpecial(targets[i], volley.PickSpecial(), colour: colour));
        }
    }

    /// <summary>Queues what stands on a target, and hits the layer that covers the cell or lies below it.</summary>
    private void Hit(Cell target)
    {
        // Another blast has taken it.
        if (Board.Unsettled.CellsToClear.Contains(target))
            return;
        var canBeCleared = CanBeCleared(target);
        // Neither is cleared: a flower that was struck has just ripened, and a doll is collected by itself.
        var isFlowerOrDoll = Flowers.IsFlowerOrDollOn(target);
        if (canBeCleared && !isFlowerOrDoll)
            Board.Unsettled.AddToClear(target);
        if (!canBeCleared || !IsShieldedByPiece(target))
            Board.HitCell(target, HitCause.Blast.AsMatch());
    }

    /// <summary>
    /// Whether the rocket hits only what stands on the cell, and not the jelly below it. So it is with specials and
    /// with things that react to hits.
    /// </summary>
    private static bool IsShieldedByPiece(Cell cell)
    {
        var kind = KindOn(cell);
        var isPlain = kind is PieceKind.None or PieceKind.Sweet or PieceKind.WaterDrop;
        return !isPlain && ThingKinds.RulesOf(kind).Hit is not null;
    }
}
