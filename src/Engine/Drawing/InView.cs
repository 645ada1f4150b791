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

    /// <summary>How far outside the window still counts, in window heights: to have something ready in time.</summary>
    public float Ahead { get; set; }

    /// <summary>Told with true when it becomes visible, with false when it goes.</summary>
    public event Action<bool>? Changed;

    public bool IsVisible { get; private set; }

    protected internal override void OnFrame() => Set(IsInWindow());

    protected override void OnDisable() => Set(false);

    private void Set(bool visible)
    {
        if (visible == IsVisible)
            return;
        IsVisible = visible;
        Listeners.Call(Changed, visible);
        MethodBinding.CallAll(visible ? Enter : Leave, this, this, Object);
    }

    private bool IsInWindow()
    {
        var view = Stage.Current.View;
        var reach =
            new Vector2(view.HalfHeight * view.Aspect, view.HalfHeight) + new Vector2(Ahead * view.HalfHeight * 2);
        var (min, max) = (view.Center - reach, view.Center + reach);
        if (!Meets(Box(Object), ref min, ref max))
            return false;
        for (var above = Object.Parent; above is not null; above = above.Parent)
            if (above.Rect is not null && above.Get<ClipArea>() is { IsActiveAndEnabled: true })
            {
                var room = Box(above);
                if (
                    !Meets(
                        (
                            room.Min - new Vector2(Ahead * view.HalfHeight * 2),
                            room.Max + new Vector2(Ahead * view.HalfHeight * 2)
                        ),
                        ref min,
                        ref max
                    )
                )
                    return false;
            }

        return true;
    }

    /// <summary>Narrows the window to what both have in common.</summary>
    private static bool Meets((Vector2 Min, Vector2 Max) box, ref Vector2 min, ref Vector2 max)
    {
        (min, max) = (Vector2.Max(min, box.Min), Vector2.Min(max, box.Max));
        return min.X <= max.X && min.Y <= max.Y;
    }

    private static (Vector2 Min, Vector2 Max) Box(SceneObject item)
    {
        var half = item.Get<SpriteView>() is { } sprite
            ? (sprite.Size ?? (PictureCatalog.Find(sprite.Sprite)?.Size ?? default) * SpriteView.UnitsPerPoint) / 2
            : default;
        var (a, b) = item.Rect is { } rect ? (rect.Min, rect.Max) : (-half, half);
        var world = item.WorldMatrix;
        Span<Vector2> corners =
        [
            Vector2.Transform(a, world),
            Vector2.Transform(b, world),
            Vector2.Transform(new Vector2(a.X, b.Y), world),
            Vector2.Transform(new Vector2(b.X, a.Y), world),
        ];
        var (min, max) = (corners[0], corners[0]);
        foreach (var corner in corners)
            (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
        return (min, max);
    }
}
