using Pelloria.Engine;

namespace Pelloria.Game;

// What looks different in another language.

/// <summary>Shows the language's form of a picture, when there is one. No sample: no picture has such a form yet.</summary>
public sealed class LocaleImage : LocalePart
{
    [Names(NameOf.Nothing)]
    public string imageID = "";

    public string loadFolderName = "";
    public bool doOverrideNativeSize;
    public ImageView? thisImage;

    protected override void Apply()
    {
        if (thisImage == null) thisImage = Object.Get<ImageView>();
        if (thisImage != null && imageID.Length > 0 && LocaleManager.instance.GetSpriteFromID(loadFolderName, imageID) is { } sprite)
            thisImage.Sprite = sprite;
    }
}

/// <summary>Shows the picture named after the language. No sample: no language has a picture yet.</summary>
public sealed class s_country_Flag : LocalePart_Wistarel
{
    public sp2dSprite? FlagObject;

    protected override void Apply(LocaleManager_Wistarel.Locales locale)
    {
        if (FlagObject != null && FlagObject.CurrentSprite.name != locale.ToString()) FlagObject.SetSprite(locale.ToString());
    }
}

/// <summary>Hides what only makes sense in English.</summary>
public sealed class s_DisableForOtherLanguage : LocalePart_Wistarel
{
    public List<SceneObject?> ObjectToDisable = [];

    protected override void Apply(LocaleManager_Wistarel.Locales locale)
    {
        foreach (var one in ObjectToDisable)
            if (one != null) one.Require<Visual>().Enabled = locale == LocaleManager_Wistarel.Locales.EN;
    }
}

/// <summary>Goes through the languages; only there for those who make the game.</summary>
public sealed class LanguageChange_Handler : LanguageCycler
{
    protected override void OnCreate()
    {
        if (!LevelEventLoader.IsWanted) Destroy(Object);
    }
}
