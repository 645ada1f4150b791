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
    public string Picture { get; set; } = "";

    private RectLayout? room;

    protected override void OnEnable()
    {
        if (Object.Parent == null)
            return;
        room = Object.Parent.AddRect();
        room.Resized += Fit;
        Fit(Object.Parent);
    }

    protected override void OnDisable()
    {
        if (room is not null)
            room.Resized -= Fit;
    }

    private void Fit(SceneObject parent)
    {
        var above = parent.Rect!;
        var image = Object.Get<ImageView>();
        if (image == null)
            image = Object.Add<ImageView>();
        var isWide = above.Size.X > above.Size.Y;
        image.Sprite = isWide && PictureCatalog.Exists(Picture + WideEnding) ? Picture + WideEnding : Picture;
        if (image.NativeSize is not { } size)
            return;
        Object.AddRect().SetSize(size * MathF.Max(above.Size.X / size.X, above.Size.Y / size.Y));
    }
}
