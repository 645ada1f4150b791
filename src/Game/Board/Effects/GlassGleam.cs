using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Light runs over a glass cover: slowly up, quickly away.</summary>
public sealed class GlassGleam : Component
{
    public BoardSprite? Glass;

    /// <summary>Seconds until the light comes, each time.</summary>
    public float Delay;

    protected override void OnStart()
    {
        Glass = Object.Get<BoardSprite>();
        CallLater(nameof(PlayHighlights), Chance.CosmeticRange(1, 5));
        StartRoutine(nameof(Fade));
    }

    public void PlayHighlights()
    {
        var highlights = Object.Find("bird highlights");
        if (highlights != null && highlights.Get<ParticleView>() is { } particles)
            particles.Play();
    }

    private IEnumerator<Wait> Fade()
    {
        while (Glass != null)
        {
            yield return Wait.Seconds(Delay);
            for (var step = 1; step <= 5; step++)
            {
                Glass.Color = Color.White.WithAlpha(step * 0.1f);
                if (step < 5)
                    yield return Wait.Seconds(0.05f);
            }

            yield return Wait.Seconds(3);
            for (var step = 4; step >= 0; step--)
            {
                Glass.Color = Color.White.WithAlpha(step * 0.2f);
                yield return Wait.Seconds(0.1f);
            }
        }
    }
}
