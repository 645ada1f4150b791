using System.Numerics;

namespace Pelloria.Engine;

/// <summary>How a picture is filled that shows only a part of itself, like a bar.</summary>
public enum FillMode
{
    None,
    Horizontal,
    Vertical,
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
    public bool IgnoreMargin { get; set; }

    public FillMode Fill { get; set; }

    /// <summary>Shown part, 0 to 1, when a fill mode is set.</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>Whether it keeps presses from the interface elements behind it.</summary>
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
