/*
 * Fades the glass sprite in and out by its alpha for as long as there is a sprite, and starts the
 * particles of the highlights once, by a separate timer.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Light runs over the glass that covers a bird: it comes slowly, stays for a while, and goes.</summary>
public sealed class GlassGleam : Component
{
    private BoardSprite? glass;

    /// <summary>Seconds until the light comes, each time.</summary>
    public float Delay;

    /// <summary>
    /// The sprite must be fetched before Fade starts, because Fade ends at once when glass is null.
    /// </summary>
    protected override void OnStart()
    {
        glass = Object.Get<BoardSprite>();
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
        // The alpha rises from 0.1 to 0.5 in 0.2 seconds, and later falls from 0.8 to 0 in steps
        // of 0.2. One round lasts Delay plus about 3.7 seconds.
        const int steps = 5;
        const float brighterByStep = 0.1f,
            timeOfBrighterStep = 0.05f,
            timeInLight = 3,
            palerByStep = 0.2f,
            timeOfPalerStep = 0.1f;
        while (glass != null)
        {
            yield return Wait.Seconds(Delay);
            for (var step = 1; step <= steps; step++)
            {
                glass.Color = Color.White.WithAlpha(step * brighterByStep);
                // No wait follows the last step, as the time in the light begins there.
                if (step < steps)
                    yield return Wait.Seconds(timeOfBrighterStep);
            }

            yield return Wait.Seconds(timeInLight);
            for (var step = steps - 1; step >= 0; step--)
            {
                glass.Color = Color.White.WithAlpha(step * palerByStep);
                yield return Wait.Seconds(timeOfPalerStep);
            }
        }
    }
}
