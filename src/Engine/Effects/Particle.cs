using System.Numerics;

namespace Pelloria.Engine;

/// <summary>One particle as it is to be drawn, in the local units of its view.</summary>
public struct Particle
{
    public string Sprite { get; internal set; }

    public Vector2 Position { get; internal set; }

    /// <summary>Factors to the picture's natural size; negative ones mirror it.</summary>
    public Vector2 Scale { get; internal set; }

    /// <summary>In degrees, anticlockwise.</summary>
    public float Angle { get; internal set; }

    public Color Color { get; internal set; }

    /// <summary>Adds light instead of covering.</summary>
    public bool Glow { get; internal set; }
}
