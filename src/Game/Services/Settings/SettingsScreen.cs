using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's switches, and the doors to what they may read and ask for.</summary>
public sealed class SettingsScreen : Component
{
    private const string CheckMark = "Image-icon-1/img-checkmark";
    private const float PressPause = 0.5f, LegalDelay = 0.4f, CloseDelay = 0.5f, CopyDelay = 0.2f;

    public static SettingsScreen? Instance;

    public SceneObject? soundContainer, musicContainer, consentContainer;
    public TextView? txt_appverstion, txt_playerid;

    private static string SupportId => Game.SupportId.Of(UserProfile.uniqueId);

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("settings");
        if (txt_appverstion != null) txt_appverstion.Text = $"V {UserProfile.instance.AppVersion}";
        ShowId();
        // Before the first request nobody knows it.
        if (UserProfile.uniqueId.Length == 0)
        {
            DataBaseManager.instance.FetchUserCognitoId(_ =>
            {
                if (this != null) ShowId();
            });
        }

        ShowSwitches();
    }

    // ---- Switches ----

    public void OnSoundPressed() => Switch(AudioManager.ToggleSoundStatus);

    public void OnMusicPressed() => Switch(AudioManager.ToggleMusicStatus);

    public void OnConsentButtonPressed() => Switch(() => GDPRController.ChangePersonalized(!GDPRController.MayMeasure));

    // ---- Doors ----

    public void OnPersonlizedButtonPressed() => Press(nameof(OnPersonlizedButton), Constants.MethodInvokeDelay);

    public void OnLegalButtonPressed() => Press(nameof(OnLegalButton), LegalDelay);

    public void OnHelpButtonPressed() => Press(nameof(OnHelpButton), Constants.MethodInvokeDelay);

    public void OnCopyToClipboardPressed() => Press(nameof(OnCopyToClipboard), CopyDelay);

    public void OnCloseButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(PressPause);
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.close_button, true);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnPersonlizedButton() => StackManager.instance.SpawnUIScreen("GDPR_PersonalizedOnOFF", false);

    public void OnLegalButton() => StackManager.instance.SpawnUIScreen("LegalScreen", false);

    public void OnHelpButton() => StackManager.instance.SpawnUIScreen("HowToPlay", false);

    public void OnClose() => StackManager.instance.Close(Object);

    public void OnCopyToClipboard()
    {
        if (SupportId.Length == 0) return;
        SupportId.CopyToClipboard();
        if (Object.Find("CustomToast") != null || Templates.Load("CustomToast") is not { } template) return;
        var toast = template.Spawn(Object);
        toast.Name = "CustomToast";
        toast.Require<CustomToast>().messageContent = "settings";
    }

    /// <summary>Other windows change the same switches.</summary>
    public void ShowSwitches()
    {
        Mark(soundContainer, AudioManager.SoundStatus);
        Mark(musicContainer, AudioManager.MusicStatus);
        Mark(consentContainer, GDPRController.MayMeasure);
    }

    private void ShowId()
    {
        if (txt_playerid == null) return;
        var label = LocaleManager.instance.currentLocale?.languageLocale == "EN" ? $"{LocalizationExtention.GetTextFromID("txtUserId")}: " : "";
        txt_playerid.Text = SupportId.Length == 0 ? "" : label + SupportId;
    }

    private void Switch(Action change)
    {
        if (!InputController.canInput) return;
        change();
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        ShowSwitches();
    }

    private void Press(string action, float delay)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(PressPause);
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        CallLater(action, delay);
    }

    private static void Mark(SceneObject? row, bool isOn)
    {
        if (row != null) row.ShowPart(CheckMark, isOn);
    }
}
