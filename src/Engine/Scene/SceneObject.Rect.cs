using System.Numerics;

namespace Pelloria.Engine;

/// <summary>The rectangle of an interface object, and the place that follows from it.</summary>
public sealed partial class SceneObject
{
    /// <summary>The interface rectangle; none on plain scene objects.</summary>
    public RectLayout? Rect { get; private set; }

    internal RectLayout? ParentRect => parent?.Rect;

    public RectLayout GetOrAddRect()
    {
        if (Rect is not null)
            return Rect;
        Rect = new RectLayout(this);
        Rect.UpdateAnchoredPosition();
        return Rect;
    }

    /// <summary>Place relative to the anchors; on objects without a rectangle the local place.</summary>
    public Vector2 AnchoredPosition
    {
        get => Rect is null ? new Vector2(localPosition.X, localPosition.Y) : Rect.AnchoredPosition;
        set
        {
            if (Rect is null)
                LocalPosition = new Vector3(value, localPosition.Z);
            else
                Rect.AnchoredPosition = value;
        }
    }

    /// <summary><see cref="AnchoredPosition"/> with the local depth.</summary>
    public Vector3 AnchoredPosition3
    {
        get => new(AnchoredPosition, localPosition.Z);
        set
        {
            localPosition.Z = value.Z;
            // The next line does nothing if only the depth is new.
            MarkDirty();
            AnchoredPosition = new Vector2(value.X, value.Y);
        }
    }

    internal void SetRectPosition(Vector2 place)
    {
        localPosition = new Vector3(place, localPosition.Z);
        MarkDirty();
    }
}
