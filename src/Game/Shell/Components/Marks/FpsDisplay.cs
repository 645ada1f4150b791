using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts frames, for those who stop the game in a debugger: the average rate is their sum by their number.
/// </summary>
public sealed class FpsDisplay : Component
{
    /// <summary>Of all frames, in frames a second.</summary>
    public float RateSum;

    public float Frames;

    protected override void OnFrame()
    {
        RateSum += Clock.Scale / MathF.Max(Clock.Step, 1e-4f);
        Frames++;
    }
}
