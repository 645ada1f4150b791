using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way of a new star from the middle of the board to its place at the bar.</summary>
public sealed class NewStarFlight : BoardPart
{
    // The star lands and rests for a moment. Then it shrinks, and has faded at the end of that.
    private const float FlightTime = 0.4f,
        ShrinkStart = FlightTime + 0.1f,
        ShrinkTime = 0.2f,
        FadeTime = 0.08f,
        FadeStart = TimeOfAll - FadeTime;

    internal const float TimeOfAll = ShrinkStart + ShrinkTime;

    internal static void ShowGlow(SceneObject panel, Vector3 middle)
    {
        var glow = StarFigures.FindOrMake(panel, StarFigures.Glow);
        if (glow == null)
            return;
        glow.Position = InFrontOf(middle);
        glow.SetActive(true);
    }

    private static Vector3 InFrontOf(Vector3 place) => place with { Z = place.Z - 0.1f };

    /// <summary>Flies a star that has grown to its place at the bar, which is lit as it lands.</summary>
    /// <param name="number">1 for the first star.</param>
    /// <param name="landingScale">Once it has landed, it shrinks to this size, and fades.</param>
    internal void Send(SceneObject star, int number, SceneObject place, float landingScale)
    {
        const float depth = -2,
            swingAside = 0.5f,
            swingDown = 0.3f;
        if (Board.ClosingSkip.IsSkipped)
        {
            star.SetActive(false);
            return;
        }

        var swing = star.Position - new Vector3(swingAside, swingDown, 0);
        star.DoPath([swing with { Z = depth }, place.Position with { Z = depth }], FlightTime)
            .SetEase(Ease.InQuart)
            .SetIgnoreTimeScale(ignoreTimeScale: true)
            .OnComplete(() => Land(star, number));
        TurnGolden(star);
        FadeAfterLanding(star, landingScale);
    }

    /// <summary>It lands as golden as its place, and fades into it.</summary>
    private static void TurnGolden(SceneObject star)
    {
        foreach (var part in star.SelfAndDescendants())
            if (part.Get<SpriteView>() is { } picture)
                picture.DoColor(Color.White, FlightTime).SetIgnoreTimeScale(ignoreTimeScale: true);
    }

    private static void FadeAfterLanding(SceneObject star, float landingScale)
    {
        star.DoScale(new Vector3(landingScale, landingScale, 1), ShrinkTime)
            .SetDelay(ShrinkStart)
            .OnComplete(() => HideStar(star));
        star.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime).SetDelay(FadeStart);
    }

    private void Land(SceneObject star, int number)
    {
        if (Board.ClosingSkip.IsSkipped)
            star.SetActive(false);
        else
            ParticleSpawner.ParticlePool.Spawn("star_level_map", position: InFrontOf(star.Position));
        StarBar.Light(number);
    }

    private static void HideStar(SceneObject? star)
    {
        if (star == null)
            return;
        star.LocalScale = Vector3.Zero;
        if (star.Parent != null)
            star.Parent.ShowPart(StarFigures.Glow, isShown: false);
        star.Position = Vector3.Zero;
        star.SetActive(false);
    }
}
