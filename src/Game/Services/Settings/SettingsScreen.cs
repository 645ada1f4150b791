using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's switches, and the doors to their accounts, to help and to what they may read and ask for.</summary>
public sealed partial class SettingsScreen : Component
{
    private const string CheckMark = "Image-icon-1/img-checkmark", NotificationKey = "notificationsEnabled";
    private const float PressPause = 0.5f, LegalDelay = 0.4f, CloseDelay = 0.5f, CopyDelay = 0.2f, LateRows = 0.1f;

    /// <summary>The one that opened first and is still there.</summary>
    public static SettingsScreen? Instance;

    /// <summary>Opened from a paused level: nobody becomes another player there.</summary>
    public bool IsInLevel;

    /// <summary>They share the stage with the player's name, or have it for themselves.</summary>
    private static readonly string[][] SwitchRows = [["row-sound", "row-music"], ["row-volume"], ["row-consent"], ["row-fullscreen", "row-smallscreen", "row-notifications"]];

    private bool areSwitchesSpread;

    public SceneObject? SoundContainer, MusicContainer, ConsentContainer, NotificationContainer;

    /// <summary>Only one of them is shown: the one that changes something.</summary>
    public SceneObject? FullScreenContainer, SmallScreenContainer;

    public SceneObject? PersonalizeContainer, LegalContainer, MoreGamesContainer, MoreGamesPictureContainer;

    /// <summary>Stands in the row of the language.</summary>
    public ImageView? FlagImage;

    public TextView? VersionText, PlayerIdText;

    private static string SupportId => Game.SupportId.Of(UserProfile.PlayerId);

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("settings");
        FacebookManager.OnLoginCompleted += OnSocialChange;
        FacebookManager.OnLogoutCompleted += OnSocialChange;
        if (FlagImage != null) FlagImage.Object.Parent!.SetActive(LocaleManager.Instance.Locales.Count(one => one.isAvailable) > 1);
        if (VersionText != null) VersionText.Text = $"V {UserProfile.Instance.AppVersion}";
        ShowId();
        // The id is unknown before the first request.
        if (UserProfile.PlayerId.Length == 0)
        {
            CloudGateway.Instance.FetchPlayerId(_ =>
            {
                if (this != null) ShowId();
            });
        }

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

    public void OnConsentButtonPressed() => Switch(() => ConsentController.ChangePersonalized(!ConsentController.AllowsAnalytics));

    public void OnNotificationPressed() => Switch(() =>
    {
        Settings.SetInt(NotificationKey, 1 - Settings.GetInt(NotificationKey, 1));
        Settings.Save();
    });

    public void EnterFullScreen() => Switch(() => DeviceScreen.ChooseFullScreen(true));

    public void LeaveFullScreen() => Switch(() => DeviceScreen.ChooseFullScreen(false));

    /// <summary>Other windows change the same switches.</summary>
    public void ShowSwitches()
    {
        Mark(SoundContainer, AudioManager.IsSoundOn);
        Mark(MusicContainer, AudioManager.IsMusicOn);
        Mark(ConsentContainer, ConsentController.AllowsAnalytics);
        Mark(NotificationContainer, Settings.GetInt(NotificationKey, 1) == 1);
        if (FullScreenContainer != null) FullScreenContainer.SetActive(!DeviceScreen.IsFullScreen);
        if (SmallScreenContainer != null) SmallScreenContainer.SetActive(DeviceScreen.IsFullScreen);
    }

    /// <summary>Players who have said no to personal advertising find the way back near the top.</summary>
    private void OrderRows()
    {
        if (PersonalizeContainer != null) PersonalizeContainer.SiblingIndex = ConsentController.Consent.ads_personalized_status ? int.MaxValue : 1;
        if (LegalContainer != null) LegalContainer.SetLastSibling();
    }

    private void SpreadSwitches()
    {
        const float up = 54, closer = 14;
        var isSpread = AvatarContainer is not { ActiveSelf: true };
        if (isSpread == areSwitchesSpread || SoundContainer == null) return;
        areSwitchesSpread = isSpread;
        foreach (var (line, rows) in SwitchRows.Index())
            foreach (var row in rows)
                if (SoundContainer.Parent!.Find(row) is { } found) found.AnchoredPosition += new Vector2(0, (up - closer * line) * (isSpread ? 1 : -1));
    }

    public void ShowMoreGames()
    {
        var hasPicture = OtherGamesController.Instance.HasAllPictures;
        if (MoreGamesContainer != null) MoreGamesContainer.SetActive(!hasPicture);
        if (MoreGamesPictureContainer != null) MoreGamesPictureContainer.SetActive(hasPicture);
    }

    private void ShowId()
    {
        if (PlayerIdText == null) return;
        var label = LocaleManager.Instance.IsEnglish ? $"{LocaleExtensions.GetText("txtUserId")}: " : "";
        PlayerIdText.Text = SupportId.Length == 0 ? "" : label + SupportId;
    }

    private void Switch(Action change)
    {
        if (!InputController.IsInputEnabled) return;
        change();
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        ShowSwitches();
    }

    private static void Mark(SceneObject? row, bool isOn)
    {
        if (row != null) row.ShowPart(CheckMark, isOn);
    }
}
