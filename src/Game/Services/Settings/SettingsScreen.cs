using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window of the settings: here players switch sound, music and the like, and find the ways to their accounts, to
/// help and to the terms.
/// </summary>
public sealed partial class SettingsScreen : Component
{
    private const string CheckMark = "Image-icon-1/img-checkmark";

    /// <summary>Settings key: 0 for players who want no notices while the game is closed.</summary>
    private const string NotificationKey = "notificationsEnabled";

    private const float PressPause = 0.5f,
        OpenDelay = 0.4f,
        CloseDelay = 0.5f,
        CopyDelay = 0.2f,
        LateRows = 0.1f;

    /// <summary>Null unless the window is open. Should there be two, it is the one that opened first.</summary>
    public static SettingsScreen? Instance;

    /// <summary>
    /// The window was opened from a paused level. It offers no accounts there: nobody may become another player in the
    /// middle of a level.
    /// </summary>
    public bool IsInLevel;

    /// <summary>The rows of switches, line by line, as the template names them.</summary>
    private static readonly string[][] SwitchLines =
    [
        ["row-sound", "row-music"],
        ["row-volume"],
        ["row-consent"],
        ["row-fullscreen", "row-smallscreen", "row-notifications"],
    ];

    /// <summary>The lines also take the room above them, where otherwise the player's face and name stand.</summary>
    private bool areSwitchesSpread;

    public SceneObject? SoundContainer,
        MusicContainer,
        ConsentContainer,
        NotificationContainer;

    /// <summary>Only one of them is shown: the one that changes something.</summary>
    public SceneObject? FullScreenContainer,
        SmallScreenContainer;

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("settings");
        FacebookManager.OnLoginCompleted += OnSocialChange;
        FacebookManager.OnLogoutCompleted += OnSocialChange;
        ShowLanguageRow();
        ShowVersion();
        ShowId();
        if (UserProfile.PlayerId.Length == 0)
            FetchId();
        ShowSwitches();
        OrderRows();
        ShowAccounts();
        CallLater(nameof(ShowMoreGames), LateRows);
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnSocialChange;
        FacebookManager.OnLogoutCompleted -= OnSocialChange;
    }

    // ---- Switches ----

    public void OnSoundPressed() => Switch(AudioManager.ToggleSound);

    public void OnMusicPressed() => Switch(AudioManager.ToggleMusic);

    public void OnConsentButtonPressed() =>
        Switch(() => ConsentController.ChangePersonalData(!ConsentController.AllowsAnalytics));

    public void OnNotificationPressed() =>
        Switch(() =>
        {
            Settings.SetInt(NotificationKey, 1 - Settings.GetInt(NotificationKey, 1));
            Settings.Save();
        });

    public void EnterFullScreen() => Switch(() => DeviceScreen.ChooseFullScreen(true));

    public void LeaveFullScreen() => Switch(() => DeviceScreen.ChooseFullScreen(false));

    /// <summary>Also called by other windows that have changed one of them.</summary>
    public void ShowSwitches()
    {
        ShowCheckMark(SoundContainer, AudioManager.IsSoundOn);
        ShowCheckMark(MusicContainer, AudioManager.IsMusicOn);
        ShowCheckMark(ConsentContainer, ConsentController.AllowsAnalytics);
        ShowCheckMark(NotificationContainer, Settings.GetInt(NotificationKey, 1) == 1);
        if (FullScreenContainer != null)
            FullScreenContainer.SetActive(!DeviceScreen.IsFullScreen);
        if (SmallScreenContainer != null)
            SmallScreenContainer.SetActive(DeviceScreen.IsFullScreen);
    }

    /// <summary>Spreads the switches if the player's face and name are hidden, and moves them back if not.</summary>
    private void SpreadSwitches()
    {
        var isSpread = AvatarContainer is not { ActiveSelf: true };
        if (isSpread == areSwitchesSpread || SoundContainer == null)
            return;
        areSwitchesSpread = isSpread;
        // The first line moves up by 54, the next ones by 40, 26 and 12.
        const float firstLineUp = 54,
            lessForEachLine = 14;
        foreach (var (line, rows) in SwitchLines.Index())
        {
            var up = firstLineUp - lessForEachLine * line;
            var move = new Vector2(0, isSpread ? up : -up);
            foreach (var row in rows)
                if (SoundContainer.Parent!.Find(row) is { } found)
                    found.AnchoredPosition += move;
        }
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
