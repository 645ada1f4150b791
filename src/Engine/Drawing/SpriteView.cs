using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A picture on a plain scene object, in its natural size unless told otherwise.</summary>
public class SpriteView : Visual
{
    /// <summary>Board units of one unit of a drawing. A cell is 0.79 board units wide, and drawn 100 wide.</summary>
    public const float UnitsPerPoint = 0.0079f;

    /// <summary>Name of the picture; empty shows nothing.</summary>
    public string Sprite { get; set; } = "";

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>Size in local units; none means the picture's natural size.</summary>
    public Vector2? Size { get; set; }

    /// <summary>What is shown of the picture, for drawings that are cut into cells; none shows all of it.</summary>
    public PicturePart? Part { get; set; }

    /// <summary>Local height above which the picture is cut off, for what comes out from behind an edge.</summary>
    public float CutAbove { get; set; } = float.PositiveInfinity;

    /// <summary>Local height below which the picture is cut off.</summary>
    public float CutBelow { get; set; } = float.NegativeInfinity;
}

/// <summary>A part of a picture, counted from its upper left corner in shares of its size.</summary>
public readonly record struct PicturePart(Vector2 From, Vector2 To)
{
    public static readonly PicturePart Whole = new(Vector2.Zero, Vector2.One);

    public Vector2 Extent => To - From;
}
