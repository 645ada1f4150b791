namespace Pelloria.Engine;

/// <summary>
/// Widths of the edges of a frame that keep their size when the middle is stretched, in units of the drawing.
/// </summary>
public readonly record struct PictureSlice(float Left, float Top, float Right, float Bottom)
{
    public bool IsNone => Left <= 0 && Top <= 0 && Right <= 0 && Bottom <= 0;
}
