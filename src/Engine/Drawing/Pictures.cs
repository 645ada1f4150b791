using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A picture on a plain scene object, in its natural size unless told otherwise.</summary>
public class SpriteView : Visual
{
    /// <summary>Board units of one unit of a drawing: 100 of them make a cell.</summary>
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

public enum FillMode
{
    None,
    Horizontal,
    Vertical,
    Radial,
}

/// <summary>A picture that fills the object's interface rectangle; frames with slices keep their corners.</summary>
public class ImageView : Visual
{
    /// <summary>Name of the picture; empty shows a plain area of the colour.</summary>
    public string Sprite { get; set; } = "";

    public bool KeepAspect { get; set; }

    /// <summary>
    /// What is drawn in the picture fills the rectangle, whatever margin it has around it, so that icons side by side
    /// look equally large. Keeps the aspect.
    /// </summary>
    public bool FitDrawn { get; set; }

    public FillMode Fill { get; set; }

    /// <summary>Shown part, 0 to 1, when a fill mode is set.</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>Whether a press on the picture stops here.</summary>
    public bool TakesTouches { get; set; } = true;

    /// <summary>The size in which the picture was drawn; none without a picture.</summary>
    public Vector2? NativeSize => PictureCatalog.Find(Sprite) is { } picture ? picture.Size : null;

    /// <summary>Gives the object's rectangle the size in which the picture was drawn.</summary>
    public void SetNativeSize()
    {
        if (NativeSize is { } size && Object.Rect is { } rect)
            rect.SetSize(size);
    }
}

/// <summary>
/// A picture that fills the object's interface rectangle again and again, as wallpaper does. Meant for pictures whose
/// upper edge meets the lower one.
/// </summary>
public sealed class WallpaperView : Visual
{
    public string Sprite { get; set; } = "";

    /// <summary>How far it is rolled up, in pictures.</summary>
    public float Roll { get; set; }

    /// <summary>How many pictures are stacked in the rectangle.</summary>
    public float Rows { get; set; } = 1;
}
