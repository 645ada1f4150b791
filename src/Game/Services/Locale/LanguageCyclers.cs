/*
 * Lets the player step through the available languages in a ring. A press only asks LocaleManager
 * for the neighbouring language; the label is written when OnLocaleChanged reports back, and once
 * by ShowCurrent after the start.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Two buttons that go through the languages, and the name of the present one between them.</summary>
public abstract class LanguageCycler : Component
{
    private const float FirstShown = 5;

    public TextView? LanguageText;

    protected override void OnStart() => CallLater(nameof(ShowCurrent), FirstShown);

    protected override void OnEnable() => LocaleManager.OnLocaleChanged += OnLocaleChanged;

    /// <summary>
    /// The event is static and would go on calling a cycler that is disabled.
    /// </summary>
    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= OnLocaleChanged;

    public void OnNextButtonPressed(SceneObject clickedButton) => Step(1);

    public void OnPreviousButtonPressed(SceneObject clickedButton) => Step(-1);

    public void OnLocaleChanged(Locale obj)
    {
        if (LanguageText != null) LanguageText.Text = obj.languageName;
    }

    public void ShowCurrent()
    {
        if (LocaleManager.Instance.CurrentLocale is { } current) OnLocaleChanged(current);
    }

    private static void Step(int by)
    {
        var offered = LocaleManager.Instance.Locales.FindAll(one => one.isAvailable);
        var at = offered.IndexOf(LocaleManager.Instance.CurrentLocale!);
        // With three languages, a step back from the first gives (0 - 1 + 3) % 3 = 2, the last;
        // without the added count it would be -1. If the present language is not among those
        // offered, the press does nothing.
        if (at >= 0) LocaleManager.Instance.ChangeLocale(offered[(at + by + offered.Count) % offered.Count].languageName);
    }
}

public sealed class LanguageChangeHandler : LanguageCycler
{
    public void ToggleBannerAds()
    {
    }
}

/// <summary>Shows the cycler in it once the cloud's user is known, or a moment after it was opened.</summary>
public sealed class LanguageCyclerPanel : Component
{
    protected override void OnEnable()
    {
        CloudSession.OnUserKnown += ShowCycler;
        // Whichever comes first shows the content; a second call changes nothing.
        CallLater(nameof(ShowCycler), 1);
    }

    protected override void OnDisable() => CloudSession.OnUserKnown -= ShowCycler;

    public void ShowCycler() => Object.Require("content").SetActive(true);
}
