using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Points in the colour of their sweet: they grow, fade and give themselves back. No board of this edition shows them.
/// </summary>
public sealed class RisingPoints : Component
{
    private const float GrownScale = 2,
        FadedAlpha = 0.3f;

    /// <summary>Of the sweets of colours 1 to 7.</summary>
    private static readonly Color[] Colours =
    [
        Color.Parse("#1c86f2"), Color.Parse("#ff7a14"), Color.Parse("#8f36f0"), Color.Parse("#ffc402"),
        Color.Parse("#33b727"), Color.Parse("#ea1f2c"), Color.Parse("#f23596"),
    ];

    public float Time = 0.65f;

    public void StartAnimation(string score, int colour)
    {
        var text = Object.Require<TextView>();
        text.Text = score;
        text.Color = colour >= 1 && colour <= Colours.Length ? Colours[colour - 1] : Color.White;
        Object.LocalScale = Vector3.One;
        Object.DoScale(GrownScale, Time).SetEase(Ease.Linear);
        text.DoFade(FadedAlpha, Time + 0.5f).SetEase(Ease.Linear);
        ParticleSpawner.ParticlePool.Despawn(Object, Time + 0.1f);
    }
}
