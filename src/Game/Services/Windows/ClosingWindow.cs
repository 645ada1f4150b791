using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Removes a <see cref="ServiceWindow"/> that has its answer once it has faded. It counts real time, for the next
/// window may have stopped the game already.
/// </summary>
public sealed class ClosingWindow : Component
{
    /// <summary>As long as the movements with which the templates close.</summary>
    private const float FadeTime = 0.3f;

    private float timeLeft = FadeTime;

    protected override void OnFrame()
    {
        timeLeft -= Clock.RealStepTime;
        if (timeLeft <= 0)
            Destroy(Object);
    }
}
