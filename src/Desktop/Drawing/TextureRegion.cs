namespace Pelloria.Desktop;

/// <summary>Where a bitmap lies on a texture page.</summary>
internal sealed class TextureRegion(TexturePage page, float left, float top, float right, float bottom)
{
    internal TexturePage Page => page;

    internal float Left => left;

    internal float Top => top;

    internal float Right => right;

    internal float Bottom => bottom;
}
