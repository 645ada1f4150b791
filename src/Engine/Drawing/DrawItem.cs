using System.Numerics;

namespace Pelloria.Engine;

/// <summary>One visible thing with everything that the window needs to draw it.</summary>
public struct DrawItem
{
    public Visual Visual { get; internal set; }

    /// <summary>Opacity of the groups on its object and above it.</summary>
    public float Alpha { get; internal set; }

    /// <summary>1, or less on a pressed button.</summary>
    public float Brightness { get; internal set; }

    /// <summary>The object with the innermost clip area around it, or none. Those farther out cut it, too.</summary>
    public SceneObject? Clip { get; internal set; }

    public readonly Matrix3x2 World => Visual.Object.WorldMatrix;
}
