/*
 * Fills a panel with one button for each available language and marks the present one. The object
 * name of a button is the languageName, which ties the parts together: OnLanguageSelected hands it
 * to LocaleManager, and OnLocaleChanged finds the button by it to move the mark. OnStart builds
 * the list, and closing runs through a short pause.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The list of languages. What is picked here stays, whatever language the device speaks.</summary>
public sealed class SelectLanguage : Component
{
    /// <summary>
    /// Used both for blocking input and for the delay before closing, so no further tap gets in
    /// between.
    /// </summary>
    private const float PressPause = 0.5f;

    /// <summary>The buttons, and the sleeping one that is copied for each language.</summary>
    public SceneObject? languagePanel, langaugeButtonTemplate;

    /// <summary>The switch of the language that is marked.</summary>
    public Toggle? CurrentSelectedLanguage;

    /// <summary>
    /// Belongs in a step that runs once, because the list is added to the panel without removing
    /// earlier buttons.
    /// </summary>
    protected override void OnStart() => CreateLanguageList();

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("language_selection");
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;

    public void CreateLanguageList()
    {
        if (languagePanel == null || langaugeButtonTemplate == null) return;
        foreach (var locale in LocaleManager.instance.locales.Where(one => one.isAvailable))
        {
            var button = langaugeButtonTemplate.Copy(languagePanel);
            button.Name = locale.languageName;
            button.LocalScale = Vector3.One;
            // Keeps x and y of the copy and sets its depth to 0.
            button.AnchoredPosition3 = new Vector3(button.AnchoredPosition, 0);
            button.Require("Text-LangName").Require<TextView>().Text = locale.languageTitle;
            // The copy sleeps like its template and is woken only when its name and text are set.
            button.SetActive(true);
        }

        if (languagePanel.Find("English") is { } english) english.SiblingIndex = 0;
        SetCurrentLanguage();
        // Marks the button directly, so the mark does not depend on an event from the call before.
        // Marking the same one twice does no harm.
        if (LocaleManager.instance.currentLocale is { } current) OnLocaleChanged(current);
    }

    public void SetCurrentLanguage() => LocaleManager.instance.ChangeLocale(LocaleManager.instance.GetCurrentLocale(), false);

    /// <summary>The mark moves once the texts are there.</summary>
    public void OnLocaleChanged(Locale locale)
    {
        // The old mark goes first, so a language without a button in the list leaves none marked.
        if (CurrentSelectedLanguage != null) CurrentSelectedLanguage.IsOn = false;
        if (languagePanel == null || languagePanel.Find(locale.languageName) is not { } button) return;
        CurrentSelectedLanguage = button.Require("Toggle").Require<Toggle>();
        CurrentSelectedLanguage.IsOn = true;
    }

    public void OnLanguageSelected(Button languageButton)
    {
        LocaleManager.instance.KeepChoice();
        LocaleManager.instance.ChangeLocale(languageButton.Object.Name);
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
    }

    /// <summary>
    /// Taps are ignored while input is blocked, so a second tap within the pause does not close
    /// twice.
    /// </summary>
    public void OnCloseButtonPressed(SceneObject clickedButton)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(PressPause);
        GameUIController.instance.OnButtonTap(clickedButton, GameUIController.ButtonTypes.close_button, true);
        CallLater(nameof(OnClose), PressPause);
    }

    public void OnClose() => StackManager.instance.Close(Object);
}
