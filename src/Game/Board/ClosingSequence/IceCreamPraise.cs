using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The ice cream on the banner of a won level: one of several, by chance.</summary>
public sealed class IceCreamPraise : Component
{
    public ImageView? IceCreamImage;

    /// <summary>Templates end the list with its first picture again. That last entry is never drawn.</summary>
    [Names(NameOf.Picture)]
    public List<string> IceCreamPictures = [];

    protected override void OnEnable()
    {
        if (IceCreamImage == null || IceCreamPictures.Count == 0)
            return;
        var drawnPictures = Math.Max(IceCreamPictures.Count - 1, 1);
        IceCreamImage.Sprite = IceCreamPictures[Chance.CosmeticRange(0, drawnPictures)];
        IceCreamImage.SetNativeSize();
    }
}
