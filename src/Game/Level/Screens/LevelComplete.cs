/*
 * Records a won level, shows its result and leads back to the map. When the window is enabled, it
 * first moves the last unlocked level on in UserProfile, then writes the texts and starts the
 * stars. UpdateLevelData leaves its outcome in LevelUpdated, which OnNextButtonPressed reads
 * later. The buttons leave requests for the map, in its own fields or in Settings if there is no
 * map, and then close the window through OnClose. The score is read from static fields of
 * GameProcess while the window is being enabled, and cleared when it is disabled.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The result of a won level. It shows the way to the next level.</summary>
public sealed class LevelComplete : Component, INavigationController, IWindow
{
    /// <summary>
    /// Both the wait before a star and the time it takes to grow, so each star is full when the
    /// next one starts. Three stars start at 0.35, 0.7 and 1.05 seconds, and the last is full at
    /// about 1.4.
    /// </summary>
    private const float StarDelay = 0.35f;

    /// <summary>The record of the level just won.</summary>
    public static LevelData? levData;

    public TextView? levelTitle, ScoreTitleText, ScoreText;
    public SceneObject? star1, star2, star3;

    /// <summary>This win has opened a new level.</summary>
    public bool LevelUpdated;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("level_complete");
        var screen = GamePlayUI.instance;
        if (screen != null && screen.gameplayBG != null) screen.gameplayBG.Stop();
        // At once: whoever leaves the game now has still opened the next level.
        UpdateLevelData();
        ShowTexts();
        StartRoutine(nameof(StarAnimation));
        CallLater(nameof(SetUnlockOrientation), 1);
    }

    protected override void OnDisable()
    {
        StopRoutine(nameof(StarAnimation));
        if (GamePlayUI.instance != null)
        {
            GamePlayUI.instance!.HasWatchedVideoInRescue = false;
            GamePlayUI.instance!.ShowSettingPanel();
        }

        // These are static and outlive the window, so without the reset they would still hold this
        // level's result afterwards.
        GameProcess.isHighScore = false;
        GameProcess.TotalLevelScore = 0;
    }

    public bool OnBackButton() => true;

    bool IWindow.EndsLevel => true;

    public void SetUnlockOrientation()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance!.isPowerInUse = false;
        OrientationDetector.instance.UnlockOrientation(true);
    }

    /// <summary>Opens the next level when this one was the newest.</summary>
    public void UpdateLevelData()
    {
        var (level, map) = (UserProfile.CurrentLevel, EpisodeScreenManager.instance);
        LevelUpdated = false;
        if (UserProfile.RunningEvent.Length > 0)
        {
            // In an event, winning anything but the newest level changes nothing. With 10 levels,
            // winning the 10th keeps 10 as the last unlocked and still sets LevelUpdated, but
            // requests no unlocking on the map.
            if (level > UserProfile.TotalThemeLevles || level != UserProfile.Theme_LastUnlokedLevel) return;
            UserProfile.SetThemeLastUnlokedLevel(Math.Min(level + 1, UserProfile.TotalThemeLevles));
            LevelUpdated = true;
            if (map != null && level != UserProfile.TotalThemeLevles) map.EpisodeData._unlockLevel = true;
            return;
        }

        if (level > UserProfile.TotalLevels) return;
        var isLast = level == UserProfile.TotalLevels;
        // If 20 is the last unlocked level, winning 20 opens 21 and winning 15 opens nothing. The
        // last level of the game counts only while the profile is still behind it.
        if (UserProfile.LastUnlokedLevel < level || (UserProfile.LastUnlokedLevel == level && !isLast))
        {
            LevelUpdated = true;
            UserProfile.SetLastUnlokedLevel(Math.Min(level + 1, UserProfile.TotalLevels));
            if (map != null) map.EpisodeData._unlockLevel = true;
        }

        // The total is part of the key, so a game with more levels gets a separate mark for its
        // new last level.
        if (isLast) Settings.SetInt("LastLevelComplete_" + UserProfile.TotalLevels.ToString(CultureInfo.InvariantCulture), 1);
        else if (LevelUpdated && map != null) ShowNewEpisode(map, level);
        if (map != null) map.EpisodeData._unlockEpisode = false;
    }

    /// <summary>The stars pop up one after the other.</summary>
    public IEnumerator<Wait> StarAnimation()
    {
        SceneObject?[] places = [star1, star2, star3];
        // Shrinks all three before the first wait, so that none is seen at full size too early.
        // Those not won stay at zero.
        foreach (var place in places)
            if (ActiveStar(place) is { } star) star.LocalScale = Vector3.Zero;
        // A win shows at least one star: no record or a record of 0 gives 1, and more than 3 gives
        // 3.
        var stars = levData is { } record ? Math.Clamp(record.LevelStar, 1, places.Length) : 1;
        foreach (var place in places.Take(stars))
        {
            yield return Wait.Seconds(StarDelay);
            if (ActiveStar(place) is not { } won) continue;
            won.DoScale(1, StarDelay).SetEase(Ease.OutBack);
            Object.audio_playOneShot(GamePlaySounds.instance.starApear);
        }
    }

    // ---- Buttons ----

    /// <summary>On to the next level: the map opens its window.</summary>
    public void OnNextButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        var map = EpisodeScreenManager.instance;
        if (map != null) map.EpisodeData._callBoostScreen = true;
        else if (Settings.GetInt("LaunchBoost") == 0) Settings.SetInt("LaunchBoost", 1);

        var next = UserProfile.CurrentLevel + 1;
        var eventName = UserProfile.RunningEvent;
        if (next <= (eventName.Length > 0 ? UserProfile.TotalThemeLevles : UserProfile.TotalLevels))
        {
            UserProfile.SetCurrentLevel(next);
            // After a replay the map may have to show another episode, the one that holds the next
            // level. If this win opened a level, the number is left as UpdateLevelData set it.
            if (map != null && !LevelUpdated)
                map.EpisodeData._currentEpisodeNumber = UserProfile.instance.GetEpisodeNumberFromLevelNumber(next, eventName);
        }

        if (map is { isEventLevel: true }) map.showLevelUnlockAnimation = true;
        this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));
    }

    public void OnCloseButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance!.showLevelUnlockAnimation = true;
        this.CloseWithTap(button, nameof(OnClose));
    }

    public void OnClose() => StackManager.instance.OnBackButtonPressed(true);

    private void ShowTexts()
    {
        var level = UserProfile.CurrentLevel;
        if (levelTitle != null) levelTitle.setFormattedTextWithID("txt_levelComplete", new TextFormation("###", level.ToString(CultureInfo.InvariantCulture)));
        if (ScoreTitleText != null) ScoreTitleText.setTextWithID(GameProcess.isHighScore ? "txt_newbest" : "txt_score", true);
        if (ScoreText != null) ScoreText.Text = GameProcess.TotalLevelScore.ToString("##,0", CultureInfo.InvariantCulture);
        // Same limit as in OnNextButtonPressed, so the button is hidden where there is no next
        // level to go to.
        var isLast = level >= (UserProfile.RunningEvent.Length > 0 ? UserProfile.TotalThemeLevles : UserProfile.TotalLevels);
        if (Object.Find("LevelComplete-Content/MainContent/Bottom-Panel/btn-next") is { } next) next.SetActive(!isLast);
    }

    /// <summary>
    /// Needs the profile to be moved on already: if an episode ends with level 20, LastUnlokedLevel
    /// is 21 here and gives the episode that begins. Other levels, and episodes not above the
    /// stored "unlockedEpisode", leave the map as it is.
    /// </summary>
    private static void ShowNewEpisode(EpisodeScreenManager map, int level)
    {
        var profile = UserProfile.instance;
        if (!profile.AllEpisodeLastLevelDetails.Exists(episode => episode._lastLevelNumber == level)) return;
        var episode = profile.GetEpisodeNumberFromLevelNumber(UserProfile.LastUnlokedLevel, "");
        if (Settings.GetInt("unlockedEpisode", 1) >= episode) return;
        map.EpisodeData._unlockLevel = true;
        map.EpisodeData._currentEpisodeNumber = episode;
    }

    private static SceneObject? ActiveStar(SceneObject? place) => place == null ? null : place.Find("star-active");
}
