using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the language's form of a picture, when there is one.</summary>
public sealed class LocaleImage : LocalePart
{
    /// <summary>The picture's name without the language: "logo" stands for "logo_DE" and the like.</summary>
    [Names(NameOf.Nothing)]
    public string ImageId = "";

    public ImageView? Image;

    protected override void Apply()
    {
        if (Image == null)
            Image = Object.Get<ImageView>();
        if (Image != null && ImageId.Length > 0 && LocaleManager.Instance.GetSprite(ImageId) is { } sprite)
            Image.Sprite = sprite;
    }
}
