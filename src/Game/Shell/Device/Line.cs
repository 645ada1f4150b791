using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Two points for a look at a scene.</summary>
public sealed class Line : Component
{
    public Vector3 p0, p1;
}
