/*
 * Looks up the two offered languages by their codes at the start, labels their buttons, and
 * changes the language when one is pressed. Choosing leaves the window open, so the player can
 * still switch between the two. Closing it and opening the full list both wait for PressPause
 * after the tap.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Offers two languages, the usual one and the one that suits the player, and the way to all others.</summary>
public sealed class LanguageOffer : Component
{
    private const string Default = "btn-default", Suggested = "btn-suggested", Mark = "img-selected";
    private const float PressPause = 0.5f, ListLoadTime = 0.7f;

    /// <summary>Such as "EN"; set by whoever opens the window.</summary>
    public string DefaultLanguageCode = "", SuggestedLanguageCode = "";

    public ImageView? FlagImage;

    private SceneObject? buttons;
    private Locale? usual, suiting;

    /// <summary>
    /// Both codes must be set before this runs, since they are looked up only here.
    /// </summary>
    protected override void OnStart()
    {
        buttons = Object.Find("MainContent/bottom-content");
        usual = Find(DefaultLanguageCode);
        suiting = Find(SuggestedLanguageCode);
        if (buttons != null && usual is not null) buttons.Require($"{Default}/Text").Require<TextView>().Text = usual.languageName;
        if (buttons != null && suiting is not null) buttons.Require($"{Suggested}/Text").Require<TextView>().Text = suiting.languageTitle;
        // Without a language to suggest there is nothing to offer, so the window closes at once.
        if (suiting is null) OnClose();
    }

    public void OnSelectDefaultLanguage(Button clickedButton) => Choose(clickedButton, usual, Suggested);

    public void OnSelectSuggestedLanguage(Button clickedButton) => Choose(clickedButton, suiting, Default);

    public void OnSelectOtherLanguages(Button clickedButton)
    {
        Answer(clickedButton);
        CallLater(nameof(OpenLanguageSelection), PressPause);
    }

    public void OpenLanguageSelection() => ScreenStack.Instance.OpenScreen("SelectLanguage", requiresLoading: false, ListLoadTime);

    public void OnClosePressed(Button clickedButton)
    {
        Answer(clickedButton);
        CallLater(nameof(OnClose), PressPause);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>
    /// The code must match exactly, capitals included; otherwise the result is null.
    /// </summary>
    private static Locale? Find(string code) => LocaleManager.Instance.Locales.Find(one => one.languageLocale == code);

    private void Choose(Button pressed, Locale? locale, string other)
    {
        Answer(pressed);
        // The tap has been answered by now, but without a language neither the game's language nor
        // the marks change.
        if (locale is null) return;
        LocaleManager.Instance.ChangeLocale(locale);
        pressed.Object.Require(Mark).SetActive(true);
        // Only one button may bear the mark: pressing the default one clears
        // "btn-suggested/img-selected", and the other way round.
        if (buttons != null) buttons.Require($"{other}/{Mark}").SetActive(false);
    }

    private static void Answer(Button pressed)
    {
        // Input stays off as long as the delayed calls wait, so a second tap cannot start another
        // one meanwhile.
        InputController.Instance.DisableInputFor(PressPause);
        GameUIController.Instance.OnButtonTap(pressed);
    }
}
