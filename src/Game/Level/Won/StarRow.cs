using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Three places for stars, which the stars of the level that was just won fill one after the other. The template
/// Effects/star_row has them. Nothing in this edition shows it.
/// </summary>
public sealed class StarRow : Component
{
    private const float StartDelay = 0.3f,
        StarTime = 0.45f;

    protected override void OnEnable() => StartRoutine(ShowStars(LatestWin.Win?.Stars ?? 0));

    private IEnumerator<Wait> ShowStars(int won)
    {
        yield return Wait.Seconds(StartDelay);
        for (var number = 1; number <= won; number++)
        {
            var star = Object.Require($"place{number}/star");
            star.LocalScale = default;
            star.SetActive(true);
            star.DoScale(1, StarTime).SetEase(Ease.OutBack);
            Object.PlaySound(BoardClips.Instance.StarAppears);
            yield return Wait.Seconds(StarTime);
        }
    }
}
