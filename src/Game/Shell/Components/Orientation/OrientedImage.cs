using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows one picture in an upright window and another in a wide one, each in its own size. The template's
/// picture stays until the layout changes for the first time.
/// </summary>
public sealed class OrientedImage : Component
{
    public ImageView? Image;

    [Names(NameOf.Picture)]
    public string PortraitPicture = "",
        LandscapePicture = "";

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(Orientation orientation)
    {
        if (Image == null)
            return;
        Image.Sprite = orientation == Orientation.Landscape ? LandscapePicture : PortraitPicture;
        Image.SetNativeSize();
    }
}
