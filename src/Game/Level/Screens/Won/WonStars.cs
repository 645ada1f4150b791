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
            flying.DoScale(new Vector3(0.8f, 0.8f, 1), 0.5f).SetDelay(0.4f);
            yield return Wait.Seconds(Gap);
        }
    }

    public IEnumerator<Wait> LandStar(int starNumber)
    {
        yield return Wait.Seconds(0.2f);
        Object.Require($"img-star-{starNumber}").SetActive(false);
        var star = Object.Require($"star{starNumber}");
        star.SetActive(true);
        var way = (starNumber == 2 ? 0.05f : 0.1f) * (Chance.Value < 0.5f ? -1 : 1);
        star.DoLocalMoveY(star.LocalPosition.Y + way, 3).SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.PingPong);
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
