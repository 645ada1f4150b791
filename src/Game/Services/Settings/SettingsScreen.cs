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
    public bool isInLevel;

    /// <summary>They share the stage with the player's name, or have it for themselves.</summary>
    private static readonly string[][] SwitchRows = [["row-sound", "row-music"], ["row-volume"], ["row-consent"], ["row-fullscreen", "row-smallscreen", "row-notifications"]];

    private bool areSwitchesSpread;

    public SceneObject? soundContainer, musicContainer, consentContainer, notificationContainer;

    /// <summary>Only one of them is shown: the one that changes something.</summary>
    public SceneObject? go_fullscreen, go_smallscreen;

    public SceneObject? PersonalizeContainer, LegalContainer, moreGamesContainer, moreGamesContainerDynamic;

    /// <summary>Stands in the row of the language.</summary>
    public ImageView? languageFlag;

    public TextView? txt_appverstion, txt_playerid;

    private static string SupportId => Game.SupportId.Of(UserProfile.uniqueId);

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("settings");
        FacebookManager.OnLoginCompleted += OnSocialChange;
        FacebookManager.OnLogoutCompleted += OnSocialChange;
        if (languageFlag != null) languageFlag.Object.Parent!.SetActive(LocaleManager.instance.locales.Count(one => one.isAvailable) > 1);
        if (txt_appverstion != null) txt_appverstion.Text = $"V {UserProfile.instance.AppVersion}";
        ShowId();
        // The id is unknown before the first request.
        if (UserProfile.uniqueId.Length == 0)
        {
            DataBaseManager.instance.FetchUserCognitoId(_ =>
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

    public void OnSoundPressed() => Switch(AudioManager.ToggleSoundStatus);

    public void OnMusicPressed() => Switch(AudioManager.ToggleMusicStatus);

    public void OnConsentButtonPressed() => Switch(() => GDPRController.ChangePersonalized(!GDPRController.AllowsAnalytics));

    public void OnNotificationPressed() => Switch(() =>
    {
        Settings.SetInt(NotificationKey, 1 - Settings.GetInt(NotificationKey, 1));
        Settings.Save();
    });

    public void Game_FullScreen() => Switch(() => DeviceScreen.IsFullScreen = true);

    public void Game_SmallScreen() => Switch(() => DeviceScreen.IsFullScreen = false);

    /// <summary>Other windows change the same switches.</summary>
    public void ShowSwitches()
    {
        Mark(soundContainer, AudioManager.SoundStatus);
        Mark(musicContainer, AudioManager.MusicStatus);
        Mark(consentContainer, GDPRController.AllowsAnalytics);
        Mark(notificationContainer, Settings.GetInt(NotificationKey, 1) == 1);
        if (go_fullscreen != null) go_fullscreen.SetActive(!DeviceScreen.IsFullScreen);
        if (go_smallscreen != null) go_smallscreen.SetActive(DeviceScreen.IsFullScreen);
    }

    /// <summary>Players who have said no to personal advertising find the way back near the top.</summary>
    private void OrderRows()
    {
        if (PersonalizeContainer != null) PersonalizeContainer.SiblingIndex = GDPRController.UserGDPR_Data.ads_personalized_status ? int.MaxValue : 1;
        if (LegalContainer != null) LegalContainer.SetLastSibling();
    }

    private void SpreadSwitches()
    {
        const float up = 54, closer = 14;
        var isSpread = AvatarContainer is not { ActiveSelf: true };
        if (isSpread == areSwitchesSpread || soundContainer == null) return;
        areSwitchesSpread = isSpread;
        foreach (var (line, rows) in SwitchRows.Index())
            foreach (var row in rows)
                if (soundContainer.Parent!.Find(row) is { } found) found.AnchoredPosition += new Vector2(0, (up - closer * line) * (isSpread ? 1 : -1));
    }

    public void ShowMoreGames()
    {
        var hasPicture = SpotAdController.Instance.IsSpotAdAvailable;
        if (moreGamesContainer != null) moreGamesContainer.SetActive(!hasPicture);
        if (moreGamesContainerDynamic != null) moreGamesContainerDynamic.SetActive(hasPicture);
    }

    private void ShowId()
    {
        if (txt_playerid == null) return;
        var label = LocaleManager.instance.IsEnglish ? $"{LocalizationExtention.GetTextFromID("txtUserId")}: " : "";
        txt_playerid.Text = SupportId.Length == 0 ? "" : label + SupportId;
    }

    private void Switch(Action change)
    {
        if (!InputController.canInput) return;
        change();
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        ShowSwitches();
    }

    private static void Mark(SceneObject? row, bool isOn)
    {
        if (row != null) row.ShowPart(CheckMark, isOn);
    }
}
