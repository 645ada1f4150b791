using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>What small rockets do where they strike. <see cref="Rockets"/> fires them.</summary>
public sealed class RocketStrikes : PartOfBoard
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
        jars.ForEach(Board.CollectorJars.TakeOneOff);
        var others = targets.FindAll(target => !jars.Contains(target));
        StrikeLocked(others);
        if (volley.Makes is not null)
            yield return Wait.Seconds(timeToSeeSpecials);
        Hit(others);
    }

    /// <summary>Shows the strikes, and makes specials of the targets if the volley does so.</summary>
    private void Show(List<Cell> targets, int colour, RocketVolley volley)
    {
        for (var i = 0; i < targets.Count; i++)
        {
            if (i < HeardStrikes)
                StartClip(BoardClips.Instance.RocketHit, delay: 0.05f);
            EffectOver(targets[i], "rocket_box_collide", above: 0.5f);
            if (volley.Makes is not null)
                StartRoutine(Board.Specials.TurnIntoSpecial(targets[i], volley.Makes(), colour: colour));
        }
    }

    /// <summary>What no blast reaches is struck first, such as butterflies behind glass.</summary>
    private void StrikeLocked(List<Cell> targets)
    {
        foreach (var target in targets)
            if (target.IsPlayable)
                Board.DirectStrikes.Strike(target);
    }

    /// <summary>Hits the covers of the targets, and queues what stands on them.</summary>
    private void Hit(List<Cell> targets)
    {
        foreach (var cell in targets)
        {
            if (Board.Unsettled.CellsToClear.Contains(cell))
                continue;
            if (!CanBeCleared(cell))
            {
                HitCover(cell);
                continue;
            }

            // StrikeLocked has turned flowers into dolls, which stay, and collects dolls.
            if (!Flowers.IsFlowerOrDollOn(cell))
                Board.Unsettled.AddToClear(cell);
            if (!ShieldsCell(cell))
                HitCover(cell);
        }
    }

    private void HitCover(Cell cell) => Board.HitCell(cell, HitCause.Blast.AsMatch());

    /// <summary>
    /// Whether a rocket hits only what stands on the cell, and not the jelly or other layers of the cell itself. So it
    /// is with specials and with things that react to hits.
    /// </summary>
    private static bool ShieldsCell(Cell cell)
    {
        var kind = KindOn(cell);
        var isPlain = kind is PieceKind.None or PieceKind.Sweet or PieceKind.WaterDrop;
        return !isPlain && ThingKinds.RulesOf(kind).Hit is not null;
    }
}
