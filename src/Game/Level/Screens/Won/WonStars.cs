using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the stars of a level drop in over a board, one after the other, and float there. Each star has two parts:
/// "img-star-1" flies, then "star1" takes its place and floats.
/// </summary>
public sealed class WonStars : Component
{
    /// <summary>Seconds from one star to the next.</summary>
    private const float Gap = 0.6f;

    /// <summary>The heights between which a star flies.</summary>
    private const float Below = -0.8f,
        Above = 0.8f;

    // A star that has flown grows smaller before it lands.
    private const float LandingScale = 0.8f,
        ShrinkDelay = 0.4f,
        ShrinkTime = 0.5f;

    /// <summary>Seconds from the end of the flight until the star floats in its place.</summary>
    private const float LandingTime = 0.2f;

    /// <summary>How far a star floats up or down. The one in the middle is calmer.</summary>
    private const float Floating = 0.1f,
        FloatingInMiddle = 0.05f;

    /// <summary>Seconds from one end of that way to the other.</summary>
    private const float FloatingTime = 3;

    /// <summary>Where the stars float.</summary>
    private static readonly Vector3[] Places =
    [
        new(-1.68f, -0.42f, 0.06f),
        new(0.01f, -0.26f, 0.06f),
        new(1.67f, -0.42f, 0.06f),
    ];

    [Names(NameOf.Sound)]
    public string StarSound = "";

    protected override void OnDisable() => ResetStars();

    public IEnumerator<Wait> DropStars(int starValue)
    {
        for (var star = 1; star <= Math.Min(starValue, Places.Length); star++)
        {
            var (flying, number) = (Object.Require($"img-star-{star}"), star);
            flying.SetActive(true);
            flying.DoLocalMoveY(Above, Gap).OnComplete(() => StartRoutine(LandStar(number)));
            flying.DoScale(new Vector3(LandingScale, LandingScale, 1), ShrinkTime).SetDelay(ShrinkDelay);
            yield return Wait.Seconds(Gap);
        }
    }

    public IEnumerator<Wait> LandStar(int starNumber)
    {
        yield return Wait.Seconds(LandingTime);
        Object.Require($"img-star-{starNumber}").SetActive(false);
        var star = Object.Require($"star{starNumber}");
        star.SetActive(true);
        var distance = starNumber == 2 ? FloatingInMiddle : Floating;
        var direction = Chance.Value < 0.5f ? -1 : 1;
        star.DoLocalMoveY(star.LocalPosition.Y + distance * direction, FloatingTime)
            .SetEase(Ease.InOutSine)
            .SetLoops(-1, LoopKind.PingPong);
        Object.PlaySound(BoardClips.Rising(StarSound, starNumber, Places.Length));
    }

    private void ResetStars()
    {
        for (var star = 1; star <= Places.Length; star++)
        {
            if (Object.Find($"img-star-{star}") is { } flying)
            {
                Tween.Stop(flying);
                flying.SetActive(false);
                flying.LocalPosition = flying.LocalPosition with { Y = Below };
            }

            if (Object.Find($"star{star}") is not { } resting)
                continue;
            Tween.Stop(resting);
            resting.SetActive(false);
            resting.LocalPosition = Places[star - 1];
        }
    }
}
