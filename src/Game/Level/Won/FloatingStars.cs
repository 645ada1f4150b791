using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the stars of a level rise over a board, one after the other. Nothing in this edition shows them. Each star has
/// two parts: one flies up and vanishes, then the other appears lower down and floats.
/// </summary>
public sealed class FloatingStars : Component
{
    /// <summary>Seconds from one star to the next.</summary>
    private const float TimeBetweenStars = 0.6f;

    /// <summary>The heights between which a star flies.</summary>
    private const float FlightStart = -0.8f,
        FlightEnd = 0.8f;

    // A star begins to shrink while it still flies.
    private const float LandingScale = 0.8f,
        ShrinkDelay = 0.4f,
        ShrinkTime = 0.5f;

    /// <summary>Seconds from the end of the flight until the star floats in its place.</summary>
    private const float LandingTime = 0.2f;

    /// <summary>How far a star floats up or down. The one in the middle is calmer.</summary>
    private const float FloatHeight = 0.1f,
        CalmFloatHeight = 0.05f;

    /// <summary>Seconds from one end of that way to the other.</summary>
    private const float FloatTime = 3;

    /// <summary>Where the stars float.</summary>
    private static readonly Vector3[] Places =
    [
        new(-1.68f, -0.42f, 0.06f),
        new(0.01f, -0.26f, 0.06f),
        new(1.67f, -0.42f, 0.06f),
    ];

    [Names(NameOf.Sound)]
    public string StarSound = "";

    private static string FlyingStar(int star) => $"img-star-{star}";

    private static string RestingStar(int star) => $"star{star}";

    protected override void OnDisable() => ResetStars();

    public IEnumerator<Wait> ShowStars(int starValue)
    {
        foreach (var star in Enumerable.Range(1, Math.Min(starValue, Places.Length)))
        {
            var flying = Object.Require(FlyingStar(star));
            flying.SetActive(true);
            flying.DoLocalMoveY(FlightEnd, TimeBetweenStars).OnComplete(() => StartRoutine(LandStar(star)));
            flying.DoScale(new Vector3(LandingScale, LandingScale, 1), ShrinkTime).SetDelay(ShrinkDelay);
            yield return Wait.Seconds(TimeBetweenStars);
        }
    }

    private IEnumerator<Wait> LandStar(int starNumber)
    {
        yield return Wait.Seconds(LandingTime);
        Object.Require(FlyingStar(starNumber)).SetActive(false);
        var star = Object.Require(RestingStar(starNumber));
        star.SetActive(true);
        var isInMiddle = starNumber == 2;
        var distance = isInMiddle ? CalmFloatHeight : FloatHeight;
        var floatsDownFirst = Chance.Value < 0.5f;
        var direction = floatsDownFirst ? -1 : 1;
        star.DoLocalMoveY(star.LocalPosition.Y + distance * direction, FloatTime)
            .SetEase(Ease.InOutSine)
            .LoopForever(LoopKind.PingPong);
        Object.PlaySound(BoardClips.Rising(StarSound, starNumber, Places.Length));
    }

    private void ResetStars()
    {
        for (var star = 1; star <= Places.Length; star++)
        {
            if (Object.Find(FlyingStar(star)) is { } flying)
            {
                Tween.Stop(flying);
                flying.SetActive(false);
                flying.LocalPosition = flying.LocalPosition with { Y = FlightStart };
                flying.LocalScale = Vector3.One;
            }

            if (Object.Find(RestingStar(star)) is not { } resting)
                continue;
            Tween.Stop(resting);
            resting.SetActive(false);
            resting.LocalPosition = Places[star - 1];
        }
    }
}
