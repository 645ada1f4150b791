using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows after a won level how the player's score climbs over those of others. The usual window of a won level follows.
/// Players don't see it yet (see <see cref="LevelScoreboard"/>): only the developer panel brings it, with invented
/// players ("Ghosts", "The best of a level").
/// </summary>
public sealed class LeaderboardScreen : Component, IWindow
{
    /// <summary>Seconds for which the player only watches.</summary>
    private const float ClimbTime = 3;

    private const int RowLimit = 20;

    /// <summary>
    /// Settings key: the player's place when the window was shown last. This version only writes it.
    /// </summary>
    private const string LastRankKey = "Leaderboard_LastRank";

    public StandingsList? PlayerList;
    public StandingsClimb? Climb;
    public TextView? LevelText;

    private IReadOnlyList<PlayerScore> scores = [];

    /// <param name="scores">The best first. The player is among them.</param>
    /// <param name="oldRank">The player's place before this level.</param>
    /// <param name="newRank">The player's place in the list.</param>
    public static void Open(IReadOnlyList<PlayerScore> scores, int oldRank, int newRank)
    {
        var window = ScreenStack.Instance.OpenScreen("LC_Leaderboard");
        if (window == null || window.Get<LeaderboardScreen>() is not { } screen)
            return;
        screen.scores = scores;
        screen.ShowRows();
        if (screen.Climb != null)
            screen.Climb.Play(oldRank, newRank);
        Settings.SetInt(LastRankKey, newRank);
    }

    protected override void OnEnable()
    {
        AvatarSelection.OnAvatarChanged += ShowRows;
        InputController.Instance.DisableInputFor(ClimbTime);
        OrientationDetector.Instance.UnlockOrientation(isForced: false);
        if (LevelText != null)
            LevelText.SetFormattedTextById("txt_level", UserProfile.CurrentLevel);
    }

    void IWindow.OnOpened() => StartRoutine(this.DimWhileInputDisabled());

    protected override void OnDisable() => AvatarSelection.OnAvatarChanged -= ShowRows;

    private void ShowRows()
    {
        if (PlayerList == null)
            return;
        var shown = scores.Where(one => one.Score > 0).DistinctBy(one => one.PlayerId).Take(RowLimit);
        PlayerList.Fill([.. shown.Select(one => new TournamentPlayer(one.PlayerId, one.UserName, one.Score))]);
    }

    /// <summary>The player has tapped their own row. If they have not chosen a face yet, they can do so now.</summary>
    public void OpenAvatarPopup()
    {
        if (!InputController.IsInputEnabled || Settings.GetInt(AvatarSelection.ChosenKey) != 0)
            return;
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        ScreenStack.Instance.OpenScreen("UserAvatarSelection");
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (LatestWin.Win is not null)
            ScreenStack.Instance.OpenScreen(ScreenNames.LevelComplete);
    }
}

/// <summary>A player's score on a level.</summary>
public sealed record PlayerScore(string UserName, int Score, string PlayerId);
