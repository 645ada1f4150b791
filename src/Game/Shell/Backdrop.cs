using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a background that covers its parent whole, whatever the window's shape: one drawing for upright windows,
/// another, with "-L" behind its name, for wide ones. What does not fit is cut off evenly on both sides.
/// </summary>
public sealed class Backdrop : Component
{
    private const string WideEnding = "-L";

    /// <summary>Name of the upright drawing.</summary>
    [Names(NameOf.Picture)]
    public string Picture { get; set; } = "";

    protected override void OnEnable()
    {
        Stage.Current.View.Resized += Fit;
        Fit();
    }

    protected override void OnDisable() => Stage.Current.View.Resized -= Fit;

    private void Fit()
    {
        if (Object.Parent == null || Object.Parent.Rect is not { } above) return;
        var image = Object.Get<ImageView>();
        if (image == null) image = Object.Add<ImageView>();
        image.Sprite = above.Size.X > above.Size.Y ? Picture + WideEnding : Picture;
        if (image.NativeSize is not { } size) return;
        Object.AddRect().SetSize(size * MathF.Max(above.Size.X / size.X, above.Size.Y / size.Y));
    }
}
