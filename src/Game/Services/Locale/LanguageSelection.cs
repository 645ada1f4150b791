using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The list of languages. What is picked here stays, whatever language the device speaks.</summary>
public sealed class LanguageSelection : Component
{
    private const float PressPause = 0.5f;

    /// <summary>The buttons, and the sleeping one that is copied for each language.</summary>
    public SceneObject? LanguagePanel, LanguageButtonTemplate;

    /// <summary>The switch of the language that is marked.</summary>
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
        if (LanguagePanel == null || LanguageButtonTemplate == null) return;
        foreach (var locale in LocaleManager.Instance.Locales.Where(one => one.isAvailable))
        {
            var button = LanguageButtonTemplate.Copy(LanguagePanel);
            button.Name = locale.languageName;
            button.LocalScale = Vector3.One;
            button.AnchoredPosition3 = new Vector3(button.AnchoredPosition, 0);
            button.Require("Text-LangName").Require<TextView>().Text = locale.languageTitle;
            button.SetActive(true);
        }

        if (LanguagePanel.Find("English") is { } english) english.SiblingIndex = 0;
        SetCurrentLanguage();
        if (LocaleManager.Instance.CurrentLocale is { } current) OnLocaleChanged(current);
    }

    public void SetCurrentLanguage() => LocaleManager.Instance.ChangeLocale(LocaleManager.Instance.GetCurrentLocale());

    /// <summary>The mark moves once the texts are there.</summary>
    public void OnLocaleChanged(Locale locale)
    {
        if (selectedToggle != null) selectedToggle.IsOn = false;
        if (LanguagePanel == null || LanguagePanel.Find(locale.languageName) is not { } button) return;
        selectedToggle = button.Require("Toggle").Require<Toggle>();
        selectedToggle.IsOn = true;
    }

    public void OnLanguageSelected(Button languageButton)
    {
        LocaleManager.Instance.KeepChoice();
        LocaleManager.Instance.ChangeLocale(languageButton.Object.Name);
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
    }

    public void OnCloseButtonPressed(SceneObject clickedButton)
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(PressPause);
        GameUIController.Instance.OnButtonTap(clickedButton);
        CallLater(nameof(OnClose), PressPause);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
