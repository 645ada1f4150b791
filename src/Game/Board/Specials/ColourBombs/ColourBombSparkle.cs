using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes a colour bomb sparkle now and then. When the bomb is hidden, this removes itself: the piece may be used for a
/// sweet next.
/// </summary>
public sealed class ColourBombSparkle : Component
{
    protected override void OnStart() => StartRoutine(nameof(Sparkle));

    protected override void OnDisable()
    {
        StopRoutine(nameof(Sparkle));
        Destroy(this);
    }

    private IEnumerator<Wait> Sparkle()
    {
        const float pause = 6;

        while (true)
        {
            Board.AttachEffect(Object, "highlights", above: 0.01f);
            yield return Wait.Seconds(pause);
        }
    }
}
