using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a developer who stops the game in a debugger see its average frame rate: <see cref="RateSum"/> by
/// <see cref="Frames"/>.
/// </summary>
public sealed class FrameRateMeter : Component
{
    /// <summary>The rates of all frames added up, each in frames a second.</summary>
    public float RateSum;

    public float Frames;

    protected override void OnFrame()
    {
        RateSum += Clock.Scale / MathF.Max(Clock.Step, 1e-4f);
        Frames++;
    }
}
