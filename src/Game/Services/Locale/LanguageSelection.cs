using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window with the list of languages. Once the player has chosen one here, the device's language does not matter
/// any more.
/// </summary>
public sealed class LanguageSelection : Component
{
    private const float PressPause = 0.5f;

    /// <summary>Holds the buttons.</summary>
    public SceneObject? LanguagePanel;

    /// <summary>Hidden in the panel, and copied for each language.</summary>
    public SceneObject? LanguageButtonTemplate;

    /// <summary>The mark on the button of the present language.</summary>
    private Toggle? selectedToggle;

    protected override void OnStart() => CreateLanguageList();

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("language_selection");
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= OnLocaleChanged;

    public void CreateLanguageList()
    {
        if (LanguagePanel == null || LanguageButtonTemplate == null)
            return;
        foreach (var locale in LocaleManager.Instance.Locales.Where(one => one.isAvailable))
        {
            var button = LanguageButtonTemplate.Copy(LanguagePanel);
            button.Name = locale.languageName;
            button.LocalScale = Vector3.One;
            button.AnchoredPosition3 = new Vector3(button.AnchoredPosition, 0);
            button.Require("Text-LangName").Require<TextView>().Text = locale.languageTitle;
            button.SetActive(true);
        }

        if (LanguagePanel.Find("English") is { } english)
            english.SiblingIndex = 0;
        SetCurrentLanguage();
        if (LocaleManager.Instance.CurrentLocale is { } current)
            OnLocaleChanged(current);
    }

    public void SetCurrentLanguage() => LocaleManager.Instance.ChangeLocale(LocaleManager.Instance.GetCurrentLocale());

    /// <summary>Moves the mark to the button of the new language.</summary>
    public void OnLocaleChanged(Locale locale)
    {
        if (selectedToggle != null)
            selectedToggle.IsOn = false;
        if (LanguagePanel == null || LanguagePanel.Find(locale.languageName) is not { } button)
            return;
        selectedToggle = button.Require("Toggle").Require<Toggle>();
        selectedToggle.IsOn = true;
    }

    public void OnLanguageSelected(Button languageButton)
    {
        LocaleManager.Instance.KeepChoice();
        LocaleManager.Instance.ChangeLocale(languageButton.Object.Name);
        GameUIController.Instance.PlayTapSound();
    }

    public void OnCloseButtonPressed(SceneObject clickedButton)
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(PressPause);
        GameUIController.Instance.OnButtonTap(clickedButton);
        CallLater(nameof(OnClose), PressPause);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
