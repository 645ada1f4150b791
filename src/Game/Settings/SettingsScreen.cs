using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window of the settings: here players switch sound, music and the like, and find the ways to help and to the
/// terms. This file has the switches, SettingsScreen.Rows.cs shows all other rows, and SettingsScreen.Buttons.cs leads
/// on to other windows. <see cref="SettingsAccounts"/> and <see cref="SettingsAvatar"/> are parts of the same window.
/// </summary>
public sealed partial class SettingsScreen : SettingsPart
{
    private const string CheckMark = "Image-icon-1/img-checkmark";

    /// <summary>Settings key: 0 for players who want no notices while the game is closed.</summary>
    internal const string NotificationKey = "notificationsEnabled";

    /// <summary>Seconds until the way to other games is shown.</summary>
    private const float MoreGamesDelay = 0.1f;

    /// <summary>
    /// Equals null once the window has closed. Should there be two, it is the one that opened first.
    /// </summary>
    public static SettingsScreen? Instance { get; private set; }

    public SceneObject? SoundContainer,
        MusicContainer,
        ConsentContainer,
        NotificationContainer;

    /// <summary>Only one of them is shown: the one that changes something.</summary>
    public SceneObject? FullScreenContainer,
        SmallScreenContainer;

    private static bool AreNotificationsEnabled => Settings.GetInt(NotificationKey, 1) == 1;

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("settings");
        ShowOtherRows();
        ShowSwitches();
        OrderRows();
        CallLater(nameof(ShowMoreGames), MoreGamesDelay);
    }

    // ---- Switches ----

    public void OnSoundPressed() => Switch(AudioManager.ToggleSound);

    public void OnMusicPressed() => Switch(AudioManager.ToggleMusic);

    public void OnConsentButtonPressed() =>
        Switch(() => ConsentController.ChangePersonalData(!ConsentController.AllowsUseOfData));

    public void OnNotificationPressed() =>
        Switch(() =>
        {
            Settings.SetInt(NotificationKey, AreNotificationsEnabled ? 0 : 1);
            Settings.Save();
        });

    public void EnterFullScreen() => Switch(() => DeviceScreen.SetFullScreen(fills: true));

    public void LeaveFullScreen() => Switch(() => DeviceScreen.SetFullScreen(fills: false));

    /// <summary>Also called by other windows that have changed one of them.</summary>
    public void ShowSwitches()
    {
        ShowCheckMark(SoundContainer, AudioManager.IsSoundOn);
        ShowCheckMark(MusicContainer, AudioManager.IsMusicOn);
        ShowCheckMark(ConsentContainer, ConsentController.AllowsUseOfData);
        ShowCheckMark(NotificationContainer, AreNotificationsEnabled);
        if (FullScreenContainer != null)
            FullScreenContainer.SetActive(!DeviceScreen.IsFullScreen);
        if (SmallScreenContainer != null)
            SmallScreenContainer.SetActive(DeviceScreen.IsFullScreen);
    }

    private void Switch(Action change)
    {
        if (!InputController.IsInputEnabled)
            return;
        change();
        GameUIController.Instance.PlayTapSound();
        ShowSwitches();
    }

    private static void ShowCheckMark(SceneObject? row, bool isOn)
    {
        if (row != null)
            row.ShowPart(CheckMark, isOn);
    }
}
