using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Points that a sweet has brought, in its colour: they grow, fade, and go back to the pool from which they came. No
/// template has them now.
/// </summary>
public sealed class RisingPoints : Component
{
    private const float GrowTime = 0.65f;

    /// <summary>They go before they have faded out.</summary>
    private const float FadeTime = 1.15f,
        Lifetime = 0.75f;

    private const float GrownScale = 2,
        FadedAlpha = 0.3f;

    /// <summary>Of the sweets 1 to 7.</summary>
    private static readonly Color[] Colours =
    [
        .. "#1c86f2 #ff7a14 #8f36f0 #ffc402 #33b727 #ea1f2c #f23596".Split(' ').Select(Color.Parse),
    ];

    /// <param name="colour">Of the sweet, from 1.</param>
    public void Show(string points, int colour)
    {
        var text = Object.Require<TextView>();
        text.Text = points;
        text.Color = Colours[colour - 1];
        text.DoFade(FadedAlpha, FadeTime).SetEase(Ease.Linear);

        Object.LocalScale = Vector3.One;
        Object.DoScale(GrownScale, GrowTime).SetEase(Ease.Linear);
        ParticleSpawner.ParticlePool.Despawn(Object, Lifetime);
    }
}
