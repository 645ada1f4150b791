using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Light runs over the glass that covers a bird: it comes, stays for a while, and goes.</summary>
public sealed class GlassGleam : Component
{
    private BoardSprite? glass;

    /// <summary>Seconds until the light comes, each time.</summary>
    public float Delay;

    protected override void OnStart()
    {
        glass = Object.Get<BoardSprite>();
        CallLater(nameof(PlayHighlights), Chance.CosmeticRange(1, 5));
        StartRoutine(nameof(Fade));
    }

    /// <summary>Sparks glitter on the glass once, some time after the bird has appeared.</summary>
    public void PlayHighlights()
    {
        var highlights = Object.Find("bird highlights");
        if (highlights != null && highlights.Get<ParticleView>() is { } particles)
            particles.Play();
    }

    private IEnumerator<Wait> Fade()
    {
        const float brighteningStep = 0.05f,
            timeInLight = 3,
            fadingStep = 0.1f;

        while (glass != null)
        {
            yield return Wait.Seconds(Delay);
            foreach (var alpha in (float[])[0.1f, 0.2f, 0.3f, 0.4f])
            {
                glass.Color = Color.White.WithAlpha(alpha);
                yield return Wait.Seconds(brighteningStep);
            }

            glass.Color = Color.White.WithAlpha(0.5f);
            yield return Wait.Seconds(timeInLight);
            // The light flares up once more before it goes.
            foreach (var alpha in (float[])[0.8f, 0.6f, 0.4f, 0.2f, 0])
            {
                glass.Color = Color.White.WithAlpha(alpha);
                yield return Wait.Seconds(fadingStep);
            }
        }
    }
}
