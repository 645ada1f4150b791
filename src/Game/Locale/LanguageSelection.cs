using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window with the list of languages. Once the player has chosen one here, the device's language does not matter
/// any more.
/// </summary>
public sealed class LanguageSelection : Component
{
    /// <summary>Holds the buttons.</summary>
    public SceneObject? LanguagePanel;

    /// <summary>Hidden in the panel, and copied for each language.</summary>
    public SceneObject? LanguageButtonTemplate;

    /// <summary>The mark on the button of the present language.</summary>
    private Toggle? selectedToggle;

    protected override void OnStart()
    {
        if (LanguagePanel == null || LanguageButtonTemplate == null)
            return;
        CreateButtons(LanguagePanel, LanguageButtonTemplate);
        if (LocaleManager.Instance.CurrentLocale is { } current)
            MoveMark(current);
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("language_selection");
        LocaleManager.OnLocaleChanged += MoveMark;
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= MoveMark;

    /// <summary>Each button is named after its language, in English: a tap tells the language by that.</summary>
    private static void CreateButtons(SceneObject panel, SceneObject template)
    {
        foreach (var locale in LocaleManager.Instance.Languages.All.Where(one => one.IsAvailable))
        {
            var button = template.Copy(panel);
            button.Name = locale.EnglishName;
            // Whatever scale and depth the hidden template has.
            button.LocalScale = Vector3.One;
            button.AnchoredPosition3 = new Vector3(button.AnchoredPosition, 0);
            button.Require("Text-LangName").Require<TextView>().Text = locale.OwnName;
            button.SetActive(true);
        }

        if (panel.Find("English") is { } english)
            english.SiblingIndex = 0;
    }

    private void MoveMark(Locale locale)
    {
        if (selectedToggle != null)
            selectedToggle.IsOn = false;
        if (LanguagePanel == null || LanguagePanel.Find(locale.EnglishName) is not { } button)
            return;
        selectedToggle = button.Require("Toggle").Require<Toggle>();
        selectedToggle.IsOn = true;
    }

    public void OnLanguageSelected(Button languageButton)
    {
        LocaleManager.Instance.Languages.MarkChosenByPlayer();
        LocaleManager.Instance.ChangeLocale(languageButton.Object.Name);
        GameUIController.Instance.PlayTapSound();
    }

    public void OnCloseButtonPressed(SceneObject clickedButton)
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        GameUIController.Instance.PlayTapSound(clickedButton);
        CallLater(nameof(OnClose), ButtonTaps.TapTime);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
