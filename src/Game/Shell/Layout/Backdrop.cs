using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a background that covers its parent whole, whatever the window's shape: one drawing for upright windows,
/// another, with "-L" behind its name, for wide ones if there is one. What does not fit is cut off evenly on both
/// sides.
/// </summary>
public sealed class Backdrop : Component
{
    private const string WideEnding = "-L";

    /// <summary>Name of the upright drawing.</summary>
    [Names(NameOf.Picture)]
    public string Picture
    {
        get;
        set
        {
            field = value;
            if (area is not null && Object.Parent != null)
                Fit(Object.Parent);
        }
    } = "";

    /// <summary>The area that the drawing covers, that of its parent; null until it is shown.</summary>
    private RectLayout? area;

    protected override void OnEnable()
    {
        if (Object.Parent == null)
            return;
        area = Object.Parent.GetOrAddRect();
        area.Resized += Fit;
        Fit(Object.Parent);
    }

    protected override void OnDisable()
    {
        if (area is not null)
            area.Resized -= Fit;
    }

    private void Fit(SceneObject parent)
    {
        var room = parent.Rect!.Size;
        var isWide = room.X > room.Y;
        var image = Object.GetOrAdd<ImageView>();
        image.Sprite = isWide && PictureCatalog.Exists(Picture + WideEnding) ? Picture + WideEnding : Picture;
        if (image.NativeSize is not { } size)
            return;
        var scale = MathF.Max(room.X / size.X, room.Y / size.Y);
        Object.GetOrAddRect().SetSize(size * scale);
    }
}
