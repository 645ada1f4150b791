using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps two points of a template for a tool. The game neither reads them nor draws a line.</summary>
public sealed class Line : Component
{
    public Vector3 FirstPoint,
        SecondPoint;
}
