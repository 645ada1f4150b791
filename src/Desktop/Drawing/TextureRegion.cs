using System.Numerics;

namespace Pelloria.Desktop;

/// <summary>Where a bitmap lies on a texture page, in shares of the page from its upper left corner.</summary>
internal sealed class TextureRegion(TexturePage page, float left, float top, float right, float bottom)
{
    internal TexturePage Page => page;

    internal float Left => left;

    internal float Top => top;

    internal float Right => right;

    internal float Bottom => bottom;

    /// <summary>The place of a point of the bitmap, given in shares from its upper left corner.</summary>
    internal Vector2 At(Vector2 share) => new(left + (right - left) * share.X, top + (bottom - top) * share.Y);
}
