using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Points in the colour of their sweet: they grow, fade and give themselves back. No board of this edition shows them.
/// </summary>
public sealed class RisingPoints : Component
{
    private const float Grown = 2,
        Faded = 0.3f;

    private static readonly Color[] Colours =
    [
        .. "#1c86f2 #ff7a14 #8f36f0 #ffc402 #33b727 #ea1f2c #f23596".Split(' ').Select(Color.Parse),
    ];

    public float Time = 0.65f;

    public void StartAnimation(string score, int colorId)
    {
        var text = Object.Require<TextView>();
        (text.Text, text.Color) = (
            score,
            colorId >= 1 && colorId <= Colours.Length ? Colours[colorId - 1] : Color.White
        );
        Object.LocalScale = Vector3.One;
        Object.DoScale(Grown, Time).SetEase(Ease.Linear);
        text.DoFade(Faded, Time + 0.5f).SetEase(Ease.Linear);
        ParticleSpawner.ParticlePool.Despawn(Object, Time + 0.1f);
    }
}
