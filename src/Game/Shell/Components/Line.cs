using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Two points for a look at a scene. No sample: it shows nothing.</summary>
public sealed class Line : Component
{
    public Vector3 FirstPoint, SecondPoint;
}
