using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks for the language: it offers English, another one that suits the player, and the way to all others. Only the
/// developer panel opens it.
/// </summary>
public sealed class LanguagePrompt : Component
{
    /// <summary>Names in the template: the two buttons, and the mark on the chosen one.</summary>
    private const string DefaultButton = "btn-default",
        SuggestedButton = "btn-suggested",
        Mark = "img-selected";

    /// <summary>
    /// Codes of the two languages, such as "EN". The template names two as examples, and
    /// <see cref="Open"/> sets the real ones.
    /// </summary>
    public string DefaultLanguageCode = "",
        SuggestedLanguageCode = "";

    public ImageView? FlagImage;

    private SceneObject? buttons;
    private Locale? defaultLanguage,
        suggestedLanguage;

    /// <param name="suggestedCode">The language that suits the player beside English, such as "DE".</param>
    internal static void Open(string suggestedCode)
    {
        if (ScreenStack.Instance.OpenScreen("languageSelection_new") is not { } window)
            return;
        var offer = window.Require<LanguagePrompt>();
        offer.DefaultLanguageCode = LanguageList.EnglishCode;
        offer.SuggestedLanguageCode = suggestedCode;
    }

    protected override void OnStart()
    {
        buttons = Object.Find("MainContent/bottom-content");
        defaultLanguage = FindLanguage(DefaultLanguageCode);
        suggestedLanguage = FindLanguage(SuggestedLanguageCode);
        SetCaption(DefaultButton, defaultLanguage?.EnglishName);
        SetCaption(SuggestedButton, suggestedLanguage?.OwnName);

        // The game does not have that language: there is nothing to choose.
        if (suggestedLanguage is null)
            OnClose();
    }

    private void SetCaption(string button, string? language)
    {
        if (buttons != null && language is not null)
            buttons.Require($"{button}/Text").Require<TextView>().Text = language;
    }

    public void OnSelectDefaultLanguage(Button clickedButton) =>
        Choose(clickedButton, defaultLanguage, otherButton: SuggestedButton);

    public void OnSelectSuggestedLanguage(Button clickedButton) =>
        Choose(clickedButton, suggestedLanguage, otherButton: DefaultButton);

    public void OnSelectOtherLanguages(Button clickedButton)
    {
        PlayTap(clickedButton);
        CallLater(nameof(OpenLanguageSelection), ButtonTaps.TapTime);
    }

    public void OpenLanguageSelection() => ScreenStack.Instance.OpenScreen("SelectLanguage");

    public void OnClosePressed(Button clickedButton)
    {
        PlayTap(clickedButton);
        CallLater(nameof(OnClose), ButtonTaps.TapTime);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    private static Locale? FindLanguage(string code) =>
        LocaleManager.Instance.Languages.All.Find(one => one.Code == code);

    /// <summary>The window stays open: the player sees it in the chosen language, and may take the other one.</summary>
    private void Choose(Button pressed, Locale? locale, string otherButton)
    {
        PlayTap(pressed);
        if (locale is null)
            return;
        LocaleManager.Instance.ChangeLocale(locale);
        pressed.Object.Require(Mark).SetActive(true);
        if (buttons != null)
            buttons.Require($"{otherButton}/{Mark}").SetActive(false);
    }

    /// <summary>Shows and sounds a tap, and ignores other taps for a moment.</summary>
    private static void PlayTap(Button pressed)
    {
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        GameUIController.Instance.OnButtonTap(pressed);
    }
}
