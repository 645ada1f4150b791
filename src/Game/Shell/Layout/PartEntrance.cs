using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the parts of a window appear one after the other while it opens. All that do not appear by themselves get
/// prepared tweens that <see cref="WindowTransition"/> starts. They leave place, size and opacity as the game sets
/// them, and a part can be pressed before it is seen.
/// </summary>
internal static class PartEntrance
{
    private const float FirstDelay = 0.08f,
        NextDelay = 0.05f;

    /// <summary>All parts after this one come together with it: nobody waits for a long list.</summary>
    private const int LastStep = 8;

    private const float SwellTime = 0.35f,
        GrowTime = 0.3f,
        FadeTime = 0.12f;

    /// <summary>
    /// How much larger a part gets for a moment: by this share of its size, but by no more units than these, or it
    /// would cover its neighbours.
    /// </summary>
    private const float MaxSwell = 0.12f,
        MostUnitsWider = 36,
        MostUnitsTaller = 18;

    /// <summary>
    /// Opacity or scale of a part that waits. It rounds to no light at all, even where letters, their outlines and
    /// shadows add up. At 0 a part would take no presses, and its pictures would be drawn only when it appears.
    /// </summary>
    private const float Unseen = 0.001f;

    internal static void Prepare(IEnumerable<SceneObject> parts)
    {
        var step = 0;
        foreach (var part in parts)
        {
            Prepare(part, FirstDelay + Math.Min(step, LastStep) * NextDelay);
            step++;
        }
    }

    private static void Prepare(SceneObject part, float delay)
    {
        var tweens = part.Components.OfType<PreparedTween>().ToList();
        var appearsByItself = tweens.Exists(tween => tween is { AutoPlay: true, IsFrom: true });
        if (appearsByItself)
            return;

        var hasOwnFade = tweens.Exists(tween => tween is { Id: WindowTransition.Opening, Kind: TweenKind.Fade });
        var isOpacitySetByGame = part.Get<GroupAlpha>() != null;
        // Where the game sets the opacity itself, the part can't fade in: it grows instead.
        if (isOpacitySetByGame && !hasOwnFade)
        {
            AddGrowing(part, delay);
            return;
        }

        AddSwelling(part, delay);
        if (!hasOwnFade)
            AddFade(part, delay);
    }

    /// <summary>The part becomes a little larger for a moment.</summary>
    private static void AddSwelling(SceneObject part, float delay)
    {
        var size = part.Rect!.Size;
        var allowedByWidth = MostUnitsWider / Math.Max(size.X, 1);
        var allowedByHeight = MostUnitsTaller / Math.Max(size.Y, 1);
        var swell = Math.Min(MaxSwell, Math.Min(allowedByWidth, allowedByHeight));
        var tween = AddTween(part, TweenKind.PunchScale, SwellTime, delay);
        tween.To = new Vector3(swell, swell, 0);
    }

    /// <summary>The part grows from a point to its size, and keeps its opacity.</summary>
    private static void AddGrowing(SceneObject part, float delay)
    {
        var tween = AddTween(part, TweenKind.Scale, GrowTime, delay);
        tween.To = new Vector3(Unseen, Unseen, 1);
        tween.IsFrom = true;
        tween.Ease = Ease.OutBack;
    }

    /// <summary>The part fades in.</summary>
    private static void AddFade(SceneObject part, float delay)
    {
        part.Add<GroupAlpha>();
        var tween = AddTween(part, TweenKind.Fade, FadeTime, delay);
        tween.Amount = Unseen;
        tween.IsFrom = true;
    }

    private static PreparedTween AddTween(SceneObject part, TweenKind kind, float time, float delay)
    {
        var tween = part.Add<PreparedTween>();
        tween.Id = WindowTransition.Opening;
        tween.Kind = kind;
        tween.Time = time;
        tween.Delay = delay;
        return tween;
    }
}
