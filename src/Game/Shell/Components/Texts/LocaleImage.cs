using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the language's form of a picture, when there is one.</summary>
public sealed class LocaleImage : LocalePart
{
    /// <summary>Under this id the language's data name its picture.</summary>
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
