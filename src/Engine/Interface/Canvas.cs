using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// The area in which the interface is laid out. It fills the window, whatever its shape, and its units are those of a
/// reference size: at <see cref="Match"/> 0 the reference width is always seen whole, at 1 the reference height.
/// Everything below it is part of the scene like any other object.
/// </summary>
public sealed class Canvas : Component
{
    private Vector2 referenceSize = new(640, 1136);
    private float match;

    public Vector2 ReferenceSize
    {
        get => referenceSize;
        set
        {
            referenceSize = Vector2.Max(value, Vector2.One);
            Fit();
        }
    }

    public float Match
    {
        get => match;
        set
        {
            match = Math.Clamp(value, 0, 1);
            Fit();
        }
    }

    /// <summary>Window pixels of one unit.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    protected override void OnCreate()
    {
        Fit();
        Stage.Current.Service<LayoutService>().Add(this);
    }

    protected override void OnDestroy() => Stage.Current.Service<LayoutService>().Remove(this);

    internal void Fit()
    {
        if (!Object.IsInScene)
            return;
        var view = Stage.Current.View;
        var ratio = view.Pixels / referenceSize;
        // The geometric mean: for a window that is twice as wide and half as high, it is 1 half-way between the two.
        PixelsPerUnit = MathF.Pow(ratio.X, 1 - match) * MathF.Pow(ratio.Y, match);
        var size = view.Pixels / PixelsPerUnit;
        var scale = new Vector3(PixelsPerUnit / view.PixelsPerUnit);
        var rect = Object.GetOrAddRect();
        if (rect.Size != size)
            rect.SetSize(size);
        if (Object.LocalScale != scale)
            Object.LocalScale = scale;
        var place = new Vector3(view.Center, Object.Position.Z);
        if (Object.Position != place)
            Object.Position = place;
    }
}
