using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes a colour bomb sparkle from time to time. Switched off, it removes itself.</summary>
public sealed class highLightButterfly : Component
{
    protected override void OnStart() => StartRoutine(nameof(highLight));

    protected override void OnDisable()
    {
        StopRoutine(nameof(highLight));
        Destroy(this);
    }

    private IEnumerator<Wait> highLight()
    {
        while (true)
        {
            GamePlay.AttachEffect(Object, "highlights", 0.01f);
            yield return Wait.Seconds(6);
        }
    }
}
