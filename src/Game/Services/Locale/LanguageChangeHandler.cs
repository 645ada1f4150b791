namespace Pelloria.Game;

/// <summary>The cycler in the scene "Languages".</summary>
public sealed class LanguageChangeHandler : LanguageCycler
{
    /// <summary>Does nothing: the scene has no banner.</summary>
    public void ToggleBannerAds() { }
}
