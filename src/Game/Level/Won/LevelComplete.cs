using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The result of a won level of the road or of a season. The player has been given everything before it opens: this
/// window only shows what was new, and leads on to the next level, or to the map.
/// </summary>
public sealed class LevelComplete : WonWindow, IWindow
{
    private const string Buttons = "LevelComplete-Content/MainContent/Bottom-Panel/";

    /// <summary>
    /// The level of this result. <see cref="UserProfile.CurrentLevel"/> is already the next one when the player has
    /// tapped "Next".
    /// </summary>
    private int wonLevel;

    /// <summary>Made anew whenever the window opens.</summary>
    private PromptsAfterWin prompts = null!;

    private static bool HasUnlockedLevel => LatestWin.Win is { UnlocksLevel: true };

    /// <summary>The level belongs to a season, and not to the road.</summary>
    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    /// <summary>There is no next level.</summary>
    private static bool IsAtLastLevel =>
        UserProfile.CurrentLevel >= (IsEvent ? EventLevels.Count : UserProfile.TotalLevels);

    /// <summary>
    /// The player has tapped one of the buttons that lead on. Nothing may open over this window any more.
    /// </summary>
    internal bool IsLeaving => ResultForMap.OpensLevelWindow || ResultForMap.WalksToNextLevel;

    protected override void OnEnable()
    {
        wonLevel = UserProfile.CurrentLevel;
        prompts = new PromptsAfterWin(this, wonLevel, HasUnlockedLevel);
        ResultForMap = WinOnMap.Of(wonLevel, IsAtLastLevel);
        RecordLevelEnd();

        if (Object.Get<ShareOffer>() is { } share)
            share.Prepare(ShareCard);
        ShowResult();
        ShowButtons();
        prompts.SchedulePrompts();
    }

    private void RecordLevelEnd()
    {
        ClipFrequency.CountLevelEnd();
        Analytics.Instance.LogScreen("level_complete");
        if (IsEvent)
            WinOnMap.SaveEventFlag();
        else
        {
            RoadEnd.RecordWin(wonLevel);
            RatingManager.Instance.NoteSilence();
        }
    }

    protected override void OnDisable() => ClearResult();

    /// <summary>Before the map appears, an advertising clip may be shown.</summary>
    void IWindow.OnClosed()
    {
        if (Object.GetSoundSource() is { } music)
            music.Stop();
        ClipAfterLevel.ShowAfterWin(Object, wonLevel);
    }

    public override void ShowPassedFriend()
    {
        // Levels of events have numbers of their own, which say nothing about the road.
        if (!IsLeaving && !IsEvent)
            PassedFriendNews.ShowAfter(wonLevel);
    }

    /// <summary>What friends see of a shared win. The picture is a file that comes with the game.</summary>
    private SharedNews ShareCard()
    {
        var texts = LocaleManager.Instance;
        var level = new TextPlaceholder("###", wonLevel.ToString(CultureInfo.InvariantCulture));
        return new SharedNews(
            texts.GetFormattedText("share_levelTitle", level),
            texts.GetFormattedText(IsEvent ? "share_eventLevel" : "share_level", level),
            "level_completed_banner_1.jpg"
        );
    }

    // ---- Buttons ----

    /// <summary>Of rating and sharing only one is offered at a time.</summary>
    private void ShowButtons()
    {
        var asksForRating = !IsAtLastLevel && prompts.HasRatingButton;
        Object.ShowPart(Buttons + "btn-next", !IsAtLastLevel);
        Object.ShowPart(Buttons + "btn-done", IsAtLastLevel);
        Object.ShowPart(Buttons + "btn-rate", asksForRating);
        Object.ShowPart(Buttons + "btn-share", !asksForRating && FacebookManager.IsAvailable);
    }

    protected override void OnRated()
    {
        if (!IsLeaving)
            ShowButtons();
    }

    /// <summary>On the map, the window of the next level opens.</summary>
    public void OnNextButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        if (MapController.Instance == null)
            WinOnMap.SaveLevelOpensFlag();
        var nextEpisode = ContinueToNextLevel();
        ResultForMap = ResultForMap with { OpensLevelWindow = true, Episode = nextEpisode };
        this.CloseWithTap(button);
    }

    /// <returns>The episode that the map will show; 0 for the one that it showed before the level.</returns>
    private int ContinueToNextLevel()
    {
        if (IsAtLastLevel)
            return ResultForMap.Episode;
        UserProfile.SetCurrentLevel(UserProfile.CurrentLevel + 1);
        // If the win has opened this level, the episode is known already.
        return HasUnlockedLevel
            ? ResultForMap.Episode
            : UserProfile.Instance.Episodes.NumberOf(UserProfile.CurrentLevel, UserProfile.PlayedEventName);
    }

    public void OnCloseButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        ResultForMap = ResultForMap with { WalksToNextLevel = true };
        this.CloseWithTap(button);
    }
}
