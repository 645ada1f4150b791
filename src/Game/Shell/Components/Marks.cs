using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Components of which a player sees nothing: marks on an object, and notes for those who look at a scene in a tool.

/// <summary>Keeps its object when another scene is loaded. No sample: there is no other scene.</summary>
public sealed class PersistentObject : Component
{
    protected override void OnStart() => Object.OutlivesScenes = true;
}

/// <summary>Marks the level's screen, and does nothing. No sample: nothing of it can be seen.</summary>
public sealed class LevelScreenMarker : Component { }

/// <summary>
/// Marks an effect whose place among others was set by hand, and does nothing. No sample: nothing of it can be seen.
/// </summary>
public sealed class ParticleSorting : Component { }

/// <summary>Keeps two points of a template for a tool. No sample: nothing of it can be seen.</summary>
public sealed class Line : Component
{
    public Vector3 FirstPoint,
        SecondPoint;
}

/// <summary>
/// Counts frames, for those who stop the game in a debugger: the average rate is their sum by their number. No sample:
/// nothing of it can be seen.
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
