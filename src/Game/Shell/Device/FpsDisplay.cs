using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts frames, for those who look at it in a debugger.</summary>
public sealed class FpsDisplay : Component
{
    public float updateInterval = 0.5f, accum, frames, timeleft;

    protected override void OnFrame()
    {
        timeleft -= Clock.Step;
        accum += Clock.Scale / MathF.Max(Clock.Step, 1e-4f);
        frames++;
    }
}
