using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Marks the level's screen, and does nothing.</summary>
public sealed class LevelScreenMarker : Component { }

/// <summary>Marks an effect whose place among others was set by hand, and does nothing.</summary>
public sealed class ParticleSorting : Component { }

/// <summary>Keeps two points of a template for a tool.</summary>
public sealed class Line : Component
{
    public Vector3 FirstPoint,
        SecondPoint;
}
