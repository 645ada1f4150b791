using Pelloria.Engine;

namespace Pelloria.Game;

// Two ways in which light plays on the glass of things that wait for the player.

/// <summary>A glass shines now and then.</summary>
public sealed class GlassShine : Component
{
    private const string Shine = "matal_glass_shine";

    protected override void OnStart() => StartRoutine(nameof(ShineNowAndThen));

    protected override void OnDisable()
    {
        StopRoutine(nameof(ShineNowAndThen));
        Destroy(this);
    }

    private IEnumerator<Wait> ShineNowAndThen()
    {
        while (true)
        {
            Object.ShowPart(Shine, false);
            yield return Wait.Seconds(Chance.Range(6f, 10f));
            Object.ShowPart(Shine, true);
            yield return Wait.Seconds(1.2f);
        }
    }
}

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
