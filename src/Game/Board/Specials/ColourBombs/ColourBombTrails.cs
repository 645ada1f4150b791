using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A colour bomb sends a trail of light to each sweet of its colour. It bursts there and, if the bomb was swapped with
/// another special, turns the sweet into one.
/// </summary>
public sealed class ColourBombTrails : BoardPart
{
    /// <summary>What a trail makes of the sweet where it lands.</summary>
    internal enum Gift
    {
        /// <summary>It stays a sweet, and is cleared.</summary>
        None,
        Stripe,
        Wrapper,
        WrapperPlus,
        RocketSquare,
    }

    /// <summary>Seconds until a trail lands. The sound "match5TrailSound" strikes then.</summary>
    internal const float TrailTime = 1;

    /// <summary>Nearer to the eye than all that lies on the board.</summary>
    internal const float TrailDepth = -5;

    // ---- Where trails begin and end ----

    internal static Vector3 OverPiece(Cell target) => target.Piece!.Position with { Z = TrailDepth };

    internal static Vector3 OverCell(Cell cell) => cell.Tile.Position with { Z = TrailDepth };

    /// <summary>The trail rises on its way, and so passes over everything.</summary>
    private static Vector3 HighOverPiece(Cell target) => target.Piece!.Position with { Z = TrailDepth * 2 };

    // ---- Sending ----

    /// <summary>
    /// Fades out all pieces but those on the targets, the things that react to them, and those given.
    /// </summary>
    internal void Light(List<Cell> targets, params List<SceneObject>[] alsoLit) =>
        Board.Spotlight.TurnOn(
            targets,
            [
                Board.PretzelJars.PretzelJarsOnBoard,
                Board.Counters.CountersOnBoard,
                Board.Ovens.OvensOnBoard,
                Board.Locks.LocksOnBoard,
                .. alsoLit,
            ]
        );

    /// <summary>Sends a trail to each target, and waits until they have landed.</summary>
    /// <param name="end">Gives the place where the trail to a target ends.</param>
    internal IEnumerator<Wait> SendAll(List<Cell> targets, Vector3 from, Func<Cell, Vector3> end, Gift gift = Gift.None)
    {
        if (targets.Count == 0)
            yield break;
        PlaySound(BoardClips.Instance.ColourBombTrails);
        foreach (var target in targets)
            if (target.Piece != null)
                Send(target, from, end(target), gift);
        yield return Wait.Seconds(TrailTime);
    }

    /// <summary>Sends a trail to each sweet, which makes a special of it, and waits until all have landed.</summary>
    internal IEnumerator<Wait> SendGifts(List<Cell> sweets, Cell bomb, Gift gift) =>
        SendAll(sweets, OverCell(bomb), HighOverPiece, gift);

    /// <summary>Sends a single such trail, without waiting for it.</summary>
    internal void SendGift(Cell sweet, Cell bomb, Gift gift) => Send(sweet, OverCell(bomb), HighOverPiece(sweet), gift);

    /// <summary>Sends a trail to a cell. It bursts there, and then makes its gift.</summary>
    internal void Send(Cell target, Vector3 from, Vector3 to, Gift gift = Gift.None)
    {
        const float fromTrailToBurst = -6;
        var trail = ParticleSpawner.ParticlePool.Spawn("five match trail-" + ColourOn(target), position: from);
        // The landing does its work without a picture too.
        if (trail == null)
            trail = new SceneObject("trail") { Position = from };
        trail.GetOrAdd<ColourBombTrail>().StartAnimation(from, to);
        StartRoutine(Land(trail, target, gift, burstDepth: from.Z + fromTrailToBurst));
    }

    private IEnumerator<Wait> Land(SceneObject trail, Cell cell, Gift gift, float burstDepth)
    {
        const float trailFadeTime = 0.6f,
            blastsOfGift = 0.5f;

        yield return Wait.Seconds(TrailTime);

        var place = cell.Tile.Position with { Z = burstDepth };
        ParticleSpawner.ParticlePool.Spawn("updated match 5-" + ColourOn(cell), position: place);
        // Later, so that the particles that the trail has left on its way can fade out.
        ParticleSpawner.ParticlePool.Despawn(trail, trailFadeTime);
        if (gift == Gift.None)
            yield break;
        Board.EventCounts.CountForBlastTournament(blastsOfGift, cell);
        yield return StartRoutine(Board.Specials.TurnIntoSpecial(cell, SpecialOf(gift), SpecialOrigin.PlayerAction));
        Board.SpecialCreation.AllowNextSound();
    }

    /// <summary>The end of the names of trails and bursts: "1" also for what has no colour.</summary>
    private static string ColourOn(Cell cell)
    {
        var colour = cell.Piece == null ? 1 : Math.Max(cell.Piece.Colour(), 1);
        return Board.FormatNumber(colour);
    }

    private static int SpecialOf(Gift gift) =>
        gift switch
        {
            Gift.Stripe => Specials.RandomStripe(),
            Gift.Wrapper => SpecialType.Wrapper,
            Gift.WrapperPlus => SpecialType.WrapperPlus,
            Gift.RocketSquare => SpecialType.SingleRocketSquare,
            _ => throw new ArgumentOutOfRangeException(nameof(gift), gift, "is no special"),
        };
}
