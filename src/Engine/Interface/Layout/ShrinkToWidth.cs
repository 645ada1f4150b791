using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Draws its object smaller where there is less room than it needs.</summary>
public sealed class ShrinkToWidth : LayoutPart
{
    /// <summary>The width that the object needs; a template has to set it.</summary>
    public float Width { get; set; }

    protected override void Arrange() => Object.LocalScale = new Vector3(Math.Min(1, Object.Rect!.Size.X / Width));

    protected override void AddToStateHash(ref HashCode state) => state.Add(Width);
}
