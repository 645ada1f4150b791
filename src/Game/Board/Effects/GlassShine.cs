using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The glass over a butterfly shines now and then. When it is hidden, this removes itself.</summary>
public sealed class GlassShine : Component
{
    private const string Shine = "matal_glass_shine";

    protected override void OnStart() => StartRoutine(nameof(ShineRepeatedly));

    protected override void OnDisable()
    {
        StopRoutine(nameof(ShineRepeatedly));
        Destroy(this);
    }

    private IEnumerator<Wait> ShineRepeatedly()
    {
        const float shineTime = 1.2f;

        while (true)
        {
            Object.ShowPart(Shine, isShown: false);
            yield return Wait.Seconds(Chance.Range(6f, 10f));
            Object.ShowPart(Shine, isShown: true);
            yield return Wait.Seconds(shineTime);
        }
    }
}
