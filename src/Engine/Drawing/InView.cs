using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Tells when its object comes into the window and when it leaves: when its rectangle, or its picture's, meets the part
/// of the window that the clip areas above leave open. Hiding the object counts as leaving.
/// </summary>
public sealed class InView : Component
{
    /// <summary>Methods to call when the object becomes visible.</summary>
    public List<MethodBinding> Enter { get; set; } = [];

    /// <summary>Methods to call when it is no longer visible.</summary>
    public List<MethodBinding> Leave { get; set; } = [];

    /// <summary>Told with true when it becomes visible, with false when it goes.</summary>
    public event Action<bool>? Changed;

    public bool IsVisible { get; private set; }

    protected internal override void OnFrame() => Set(IsInWindow());

    protected override void OnDisable() => Set(visible: false);

    private void Set(bool visible)
    {
        if (visible == IsVisible)
            return;
        IsVisible = visible;
        Listeners.Call(Changed, visible);
        MethodBinding.CallAll(visible ? Enter : Leave, from: this, this, Object);
    }

    private bool IsInWindow()
    {
        var view = Stage.Current.View;
        var halfWindow = new Vector2(view.HalfHeight * view.Aspect, view.HalfHeight);
        var seen = BoxOf(Object).Overlap(new Box(view.Center - halfWindow, view.Center + halfWindow));
        for (var above = Object.Parent; above is not null && !seen.IsEmpty; above = above.Parent)
            if (above.Rect is not null && above.Get<ClipArea>() is { IsActiveAndEnabled: true })
                seen = seen.Overlap(BoxOf(above));
        return !seen.IsEmpty;
    }

    /// <summary>An upright rectangle in world units.</summary>
    private readonly record struct Box(Vector2 Min, Vector2 Max)
    {
        internal bool IsEmpty => Min.X > Max.X || Min.Y > Max.Y;

        internal Box Overlap(Box other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));
    }

    /// <summary>The smallest box around an object's rectangle or picture, however it is turned.</summary>
    private static Box BoxOf(SceneObject item)
    {
        var halfPicture = item.Get<SpriteView>() is { } sprite ? SizeOf(sprite) / 2 : Vector2.Zero;
        var (min, max) = item.Rect is { } rect ? (rect.Min, rect.Max) : (-halfPicture, halfPicture);
        var world = item.WorldMatrix;
        var lowerLeft = Vector2.Transform(min, world);
        var upperRight = Vector2.Transform(max, world);
        var upperLeft = Vector2.Transform(new Vector2(min.X, max.Y), world);
        var lowerRight = Vector2.Transform(new Vector2(max.X, min.Y), world);
        return new Box(
            Vector2.Min(Vector2.Min(lowerLeft, upperRight), Vector2.Min(upperLeft, lowerRight)),
            Vector2.Max(Vector2.Max(lowerLeft, upperRight), Vector2.Max(upperLeft, lowerRight))
        );
    }

    private static Vector2 SizeOf(SpriteView sprite) =>
        sprite.Size ?? (PictureCatalog.Find(sprite.Sprite)?.Size ?? Vector2.Zero) * SpriteView.UnitsPerPoint;
}
