using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Goes through the languages of the game with two buttons. Between them stands the name of the present one.
/// </summary>
public abstract class LanguageCycler : Component
{
    /// <summary>Seconds until the first language is shown. Its texts have been read by then.</summary>
    private const float FirstNameDelay = 5;

    public TextView? LanguageText;

    protected override void OnStart() => CallLater(nameof(ShowCurrent), FirstNameDelay);

    protected override void OnEnable() => LocaleManager.OnLocaleChanged += ShowName;

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= ShowName;

    public void OnNextButtonPressed() => Step(1);

    public void OnPreviousButtonPressed() => Step(-1);

    private void ShowName(Locale locale)
    {
        if (LanguageText != null)
            LanguageText.Text = locale.EnglishName;
    }

    public void ShowCurrent()
    {
        if (LocaleManager.Instance.CurrentLocale is { } current)
            ShowName(current);
    }

    /// <param name="by">1 for the next language in the list, -1 for the one before.</param>
    private static void Step(int by)
    {
        var offered = LocaleManager.Instance.Languages.All.FindAll(one => one.IsAvailable);
        var current = offered.FindIndex(one => one == LocaleManager.Instance.CurrentLocale);
        if (current < 0)
            return;
        var next = offered[(current + by + offered.Count) % offered.Count];
        LocaleManager.Instance.ChangeLocale(next.EnglishName);
    }
}
