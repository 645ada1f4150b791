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

    /// <summary>The rows of switches, line by line.</summary>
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

    public SceneObject? PersonalizeContainer,
        LegalContainer,
        MoreGamesContainer,
        MoreGamesPictureContainer;

    /// <summary>Stands in the row of the language.</summary>
    public ImageView? FlagImage;

    public TextView? VersionText,
        PlayerIdText;

    private static string SupportId => Game.SupportId.Of(UserProfile.PlayerId);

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
        if (VersionText != null)
            VersionText.Text = $"V {UserProfile.Instance.AppVersion}";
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

    private void ShowLanguageRow()
    {
        var hasChoice = LocaleManager.Instance.Locales.Count(one => one.IsAvailable) > 1;
        if (FlagImage != null)
            FlagImage.Object.Parent!.SetActive(hasChoice);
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

    /// <summary>
    /// Players who have said no to personal advertising find the row for that near the top, all others near the end.
    /// </summary>
    private void OrderRows()
    {
        if (PersonalizeContainer != null)
            PersonalizeContainer.SiblingIndex = ConsentController.Consent.AllowsPersonalData ? int.MaxValue : 1;
        if (LegalContainer != null)
            LegalContainer.SetLastSibling();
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
            foreach (var row in rows)
                if (SoundContainer.Parent!.Find(row) is { } found)
                    found.AnchoredPosition += new Vector2(0, isSpread ? up : -up);
        }
    }

    public void ShowMoreGames()
    {
        var hasPicture = OtherGamesController.Instance.HasAllPictures;
        if (MoreGamesContainer != null)
            MoreGamesContainer.SetActive(!hasPicture);
        if (MoreGamesPictureContainer != null)
            MoreGamesPictureContainer.SetActive(hasPicture);
    }

    private void ShowId()
    {
        if (PlayerIdText == null)
            return;
        var label = LocaleManager.Instance.IsEnglish ? $"{LocaleExtensions.GetText("txtUserId")}: " : "";
        PlayerIdText.Text = SupportId.Length == 0 ? "" : label + SupportId;
    }

    /// <summary>The cloud gives the id with the first request.</summary>
    private void FetchId() =>
        CloudGateway.Instance.FetchPlayerId(_ =>
        {
            if (this != null)
                ShowId();
        });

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
