using Pelloria.Engine;

namespace Pelloria.Game;

// What looks different in another language. The scene "Components" shows at work what has a sample.

/// <summary>
/// Shows the language's form of a picture, when there is one. No sample: no picture has such a form yet.
/// </summary>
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

/// <summary>
/// Shows the picture that is named after the language, such as "DE". No sample: no language has a picture yet.
/// </summary>
public sealed class LanguageFlag : SceneLocalePart
{
    public BoardSprite? Flag;

    protected override void Apply(SceneLocaleManager.SceneLanguage locale)
    {
        if (Flag != null && Flag.CurrentSprite.Name != locale.ToString())
            Flag.SetSprite(locale.ToString());
    }
}

/// <summary>Hides pictures and texts that only make sense in English while the player has another language.</summary>
public sealed class EnglishOnly : SceneLocalePart
{
    public List<SceneObject?> ObjectsToHide = [];

    protected override void Apply(SceneLocaleManager.SceneLanguage locale)
    {
        foreach (var one in ObjectsToHide)
            if (one != null)
                one.Require<Visual>().Enabled = locale == SceneLocaleManager.SceneLanguage.EN;
    }
}

/// <summary>Lets those who make the game go through its languages. For everybody else it removes itself.</summary>
public sealed class DebugLanguageCycler : LanguageCycler
{
    protected override void OnCreate()
    {
        if (!EventLevelInputs.IsWanted)
            Destroy(Object);
    }
}
