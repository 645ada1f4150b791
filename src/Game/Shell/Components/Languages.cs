using Pelloria.Engine;

namespace Pelloria.Game;

// What looks different in another language.

/// <summary>Shows the language's form of a picture, when there is one. No sample: no picture has such a form yet.</summary>
public sealed class LocaleImage : LocalePart
{
    [Names(NameOf.Nothing)]
    public string ImageId = "";

    public string Folder = "";
    public bool OverridesNativeSize;
    public ImageView? Image;

    protected override void Apply()
    {
        if (Image == null) Image = Object.Get<ImageView>();
        if (Image != null && ImageId.Length > 0 && LocaleManager.Instance.GetSprite(ImageId) is { } sprite)
            Image.Sprite = sprite;
    }
}

/// <summary>Shows the picture named after the language. No sample: no language has a picture yet.</summary>
public sealed class LanguageFlag : SceneLocalePart
{
    public BoardSprite? Flag;

    protected override void Apply(SceneLocaleManager.SceneLanguage locale)
    {
        if (Flag != null && Flag.CurrentSprite.Name != locale.ToString()) Flag.SetSprite(locale.ToString());
    }
}

/// <summary>Hides what only makes sense in English.</summary>
public sealed class EnglishOnly : SceneLocalePart
{
    public List<SceneObject?> ObjectsToHide = [];

    protected override void Apply(SceneLocaleManager.SceneLanguage locale)
    {
        foreach (var one in ObjectsToHide)
            if (one != null) one.Require<Visual>().Enabled = locale == SceneLocaleManager.SceneLanguage.EN;
    }
}

/// <summary>Goes through the languages; only there for those who make the game.</summary>
public sealed class DebugLanguageCycler : LanguageCycler
{
    protected override void OnCreate()
    {
        if (!EventLevelInputs.IsWanted) Destroy(Object);
    }
}
