using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// The rectangle of an interface object, hung on its parent's. Two anchors mark a part of the parent, in shares of it:
/// (0, 0) and (1, 0.5) are its lower half. The rectangle fills that part, and is larger by <see cref="SizeDelta"/>.
/// With equal anchors it hangs on a point and has a size of its own. Size and place are always up to date, also before
/// anything has been drawn.
/// </summary>
public sealed class RectLayout
{
    private readonly SceneObject owner;
    private Vector2 anchorMin = new(0.5f, 0.5f);
    private Vector2 anchorMax = new(0.5f, 0.5f);
    private Vector2 pivot = new(0.5f, 0.5f);
    private Vector2 sizeDelta = new(100, 100);
    private Vector2 anchoredPosition;

    internal RectLayout(SceneObject owner) => this.owner = owner;

    /// <summary>The real size in the object's own units, before its scale.</summary>
    public Vector2 Size { get; private set; } = new(100, 100);

    /// <summary>Lower left corner in local coordinates.</summary>
    public Vector2 Min => -pivot * Size;

    public Vector2 Max => Min + Size;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value);
    }

    /// <summary>
    /// The point of the rectangle that is placed, and about which it turns and grows, in shares of its size: (0.5, 0.5)
    /// is its middle.
    /// </summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Set(ref pivot, value);
    }

    /// <summary>Size beyond the anchors; with equal anchors, the size itself.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Set(ref sizeDelta, value);
    }

    /// <summary>Pivot relative to the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set => Set(ref anchoredPosition, value);
    }

    /// <summary>Lower left corner relative to the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>Upper right corner relative to the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>Raised when the size has changed, with the object whose rectangle it is.</summary>
    public event Action<SceneObject>? Resized;

    /// <summary>Sets the real size whatever the anchors are.</summary>
    public void SetSize(Vector2 size) => SizeDelta = size - ParentSize * (anchorMax - anchorMin);

    /// <param name="local">A place in the object's units.</param>
    /// <param name="tolerance">How far beside the rectangle still counts, as a share of its size.</param>
    public bool Contains(Vector2 local, float tolerance = 0)
    {
        var (min, max) = (Min - Size * tolerance, Max + Size * tolerance);
        return local.X >= min.X && local.Y >= min.Y && local.X <= max.X && local.Y <= max.Y;
    }

    private Vector2 ParentSize => owner.ParentRect is { } above ? above.Size : Vector2.Zero;

    /// <summary>
    /// The place among the anchors from which the pivot's own place is counted, in the parent's units.
    /// </summary>
    private Vector2 AnchorPoint
    {
        get
        {
            if (owner.ParentRect is not { } above)
                return Vector2.Zero;
            return above.Min + above.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        }
    }

    private void Set(ref Vector2 setting, Vector2 value)
    {
        if (setting == value)
            return;
        setting = value;
        Recalculate();
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        sizeDelta = max - min;
        anchoredPosition = min + sizeDelta * pivot;
        Recalculate();
    }

    /// <summary>The place was set from outside: keeps the anchored position true.</summary>
    internal void UpdateAnchoredPosition() =>
        anchoredPosition = new Vector2(owner.LocalPosition.X, owner.LocalPosition.Y) - AnchorPoint;

    internal void CopyFrom(RectLayout other) =>
        Set(other.anchorMin, other.anchorMax, other.pivot, newSize: other.sizeDelta, newPlace: other.anchoredPosition);

    /// <summary>Everything at once: size and place are worked out only once.</summary>
    internal void Set(Vector2 newAnchorMin, Vector2 newAnchorMax, Vector2 newPivot, Vector2 newSize, Vector2 newPlace)
    {
        (anchorMin, anchorMax, pivot, sizeDelta, anchoredPosition) = (
            newAnchorMin,
            newAnchorMax,
            newPivot,
            newSize,
            newPlace
        );
        Recalculate();
    }

    /// <summary>Works out size and place again, and those of the rectangles hung on this one.</summary>
    internal void Recalculate()
    {
        var old = Size;
        Size = ParentSize * (anchorMax - anchorMin) + sizeDelta;
        owner.SetRectPosition(AnchorPoint + anchoredPosition);
        // A moved pivot shifts the children's references even where the size stays.
        for (var i = 0; i < owner.Children.Count; i++)
            owner.Children[i].Rect?.Recalculate();
        if (old != Size)
            Listeners.Call(Resized, owner);
    }
}
