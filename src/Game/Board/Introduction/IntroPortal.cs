using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The second half of <see cref="IntroShow"/>: a portal opens over the board, and three stars fly there from the bar,
/// one after the other, and hover in front of it. <see cref="IntroDecoration"/> has put both there.
/// </summary>
public sealed class IntroPortal : BoardPart
{
    private const float FlashTime = 0.2f,
        OpeningTime = 1,
        TimeBetweenStars = 0.3f;

    /// <summary>Seconds until the last star has nearly arrived.</summary>
    private const float LastFlightTime = 0.4f;

    /// <summary>Seconds for which all three are then seen.</summary>
    private const float HoveringTime = 3.8f;

    internal IEnumerator<Wait> Run()
    {
        var portal = IntroDecoration.Portal;
        var stars = IntroductionStars.Instance;
        if (portal == null || stars == null)
            yield break;

        portal.ShowPart("flash", isShown: true);
        yield return Wait.Seconds(FlashTime);
        portal.ShowPart("inside", isShown: true);
        yield return Wait.Seconds(OpeningTime);

        for (var star = 1; star <= Score.MaxStars; star++)
        {
            PlaySound(BoardClips.Instance.IntroStarFlies);
            stars.FlyFromBar(star);
            yield return Wait.Seconds(TimeBetweenStars);
        }

        yield return Wait.Seconds(LastFlightTime);
        PlaySound(BoardClips.Instance.IntroStarsHover);
        yield return Wait.Seconds(HoveringTime);
    }
}
