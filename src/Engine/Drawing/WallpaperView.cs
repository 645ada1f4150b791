namespace Pelloria.Engine;

/// <summary>
/// A picture that fills the object's interface rectangle again and again, as wallpaper does. Meant for pictures whose
/// upper edge meets the lower one.
/// </summary>
public sealed class WallpaperView : Visual
{
    public string Sprite { get; set; } = "";

    /// <summary>How far the pictures have moved down, in heights of one. It may grow for ever: they repeat.</summary>
    public float Roll { get; set; }

    /// <summary>How many pictures are stacked in the rectangle.</summary>
    public float Rows { get; set; } = 1;
}
