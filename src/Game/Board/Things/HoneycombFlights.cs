using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows how cleared sweets fly into the <see cref="Honeycombs"/> that collect them.</summary>
public sealed class HoneycombFlights : ThingOnBoard
{
    /// <summary>Seconds until the next sweet sets out. Those of one step fly one after the other.</summary>
    [PerStep]
    private float delayOfNextSweet;

    /// <summary>Lets a copy of a cleared sweet fly into a comb.</summary>
    internal void Send(SceneObject sweet, Honeycomb honeycomb)
    {
        DelayNextSweet();
        if (Board.SweetCopies.Replace(sweet, 0.1f, themed: false) is not { } copy)
            return;
        var end = honeycomb.ShownNumber!.Position with { Z = 0 };
        SendInto(copy, end, 0.5f, 0.5f, delayOfNextSweet, () => Land(copy, honeycomb));
    }

    private void DelayNextSweet()
    {
        const float stagger = 0.1f,
            longestDelay = 1;
        delayOfNextSweet = delayOfNextSweet > longestDelay ? 0 : delayOfNextSweet + stagger;
    }

    private void Land(SceneObject copy, Honeycomb honeycomb)
    {
        StartClip(BoardClips.Instance.HoneycombCount);
        StartClip(BoardClips.Instance.HoneycombJellySplash);
        EffectInFront(Chance.Pick(honeycomb.Cells), "shaped_honey_splash_" + Digits(honeycomb.Colour));
        var number = honeycomb.ShownNumber;
        if (number != null)
        {
            Press(number);
            number.Parent!.ShowPart("shaped_honey_badge_blink", true);
        }

        if (copy == null)
            return;
        copy.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(copy);
        if (number != null)
            LowerNumber(number);
    }

    /// <summary>The number on a comb is behind <see cref="Honeycomb.SweetsLeft"/> while sweets fly.</summary>
    private static void LowerNumber(SceneObject number)
    {
        var text = number.Require<TextView>();
        var left = text.Text.ToIntOrDefault(0) - 1;
        if (left >= 0)
            text.Text = Digits(left);
        number.DoScale(0.65f, 0.1f).OnComplete(() => number.DoScale(1, 0.1f));
    }

    /// <summary>The whole comb gives way a little.</summary>
    internal static void Press(SceneObject number)
    {
        var comb = number.Parent!.Parent!;
        comb.DoScale(0.97f, 0.1f).SetEase(Ease.Linear).OnComplete(() => comb.LocalScale = Vector3.One);
    }
}
