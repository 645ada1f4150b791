using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows how cleared sweets fly into the <see cref="Honeycombs"/> that collect them.</summary>
public sealed class HoneycombFlights : BoardThing
{
    /// <summary>Seconds until the latest sweet sets out. Those of one step fly one after the other.</summary>
    [PerStep]
    private float delay;

    /// <summary>Lets a copy of a cleared sweet fly into a comb.</summary>
    internal void Send(SceneObject sweet, Honeycomb honeycomb)
    {
        DelaySweet();
        if (Board.SweetCopies.Replace(sweet, depth: 0.1f, themed: false) is not { } copy)
            return;
        // Only combs that still show a number get sweets.
        var end = honeycomb.ShownNumber!.Position with { Z = 0 };
        FlyIntoCollector(copy, end, scale: 0.5f, time: 0.5f, delay, () => Land(copy, honeycomb));
    }

    /// <summary>After ten sweets the next one flies at once, so that nobody waits too long.</summary>
    private void DelaySweet()
    {
        const float stagger = 0.1f,
            longestDelay = 1;
        delay = delay > longestDelay ? 0 : delay + stagger;
    }

    private void Land(SceneObject copy, Honeycomb honeycomb)
    {
        PlaySound(BoardClips.Instance.HoneycombCount);
        PlaySound(BoardClips.Instance.HoneycombJellySplash);
        SpawnEffectInFront(Chance.Pick(honeycomb.Cells), "shaped_honey_splash_" + FormatNumber(honeycomb.Colour));
        var number = honeycomb.ShownNumber;
        if (number != null)
        {
            SqueezeComb(number);
            number.Parent!.ShowPart("shaped_honey_badge_blink", true);
        }

        if (copy == null)
            return;
        copy.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(copy);
        if (number != null)
            LowerNumber(number);
    }

    /// <summary>
    /// The number on a comb counts the sweets that have landed. <see cref="Honeycomb.SweetsLeft"/> is ahead of it while
    /// others fly.
    /// </summary>
    private static void LowerNumber(SceneObject number)
    {
        const float timeToShrink = 0.1f;
        var text = number.Require<TextView>();
        var left = text.Text.ToIntOrDefault(0) - 1;
        if (left >= 0)
            text.Text = FormatNumber(left);
        number.DoScale(0.65f, timeToShrink).OnComplete(() => number.DoScale(1, timeToShrink));
    }

    /// <summary>The whole comb gives way a little.</summary>
    internal static void SqueezeComb(SceneObject number)
    {
        // The number lies on a badge, and that on the comb.
        var comb = number.Parent!.Parent!;
        comb.DoScale(0.97f, 0.1f).SetEase(Ease.Linear).OnComplete(() => comb.LocalScale = Vector3.One);
    }
}
