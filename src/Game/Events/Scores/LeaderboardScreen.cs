using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows after a won level how the player's score climbs over those of others. The usual window of a won level follows.
/// This edition of the game has no scores of others (see <see cref="LevelScoreboard"/>): only the developer panel opens
/// this window, with invented ones.
/// </summary>
public sealed class LeaderboardScreen : Component, IWindow
{
    private const float InputPause = 3,
        TapPause = 0.5f;

    private const int RowLimit = 20;

    /// <summary>Settings key: the player's place when this was shown last. Nothing in this edition reads it.</summary>
    private const string LastRankKey = "Leaderboard_LastRank";

    private IReadOnlyList<PlayerScore> allScores = [];

    public StandingsList? PlayerList;
    public StandingsClimb? Climb;
    public TextView? LevelText;

    protected override void OnEnable()
    {
        AvatarSelection.OnAvatarChanged += Fill;
        InputController.Instance.DisableInputFor(InputPause);
        OrientationDetector.Instance.UnlockOrientation(isForced: false);
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.OpenPowers();
        ShowLevel();
    }

    private void ShowLevel()
    {
        if (LevelText != null)
            LevelText.SetFormattedTextById("txt_level", UserProfile.CurrentLevel);
    }

    void IWindow.OnOpened() => StartRoutine(this.PaleWhileShut());

    protected override void OnDisable() => AvatarSelection.OnAvatarChanged -= Fill;

    /// <summary>To be called by the code that opens the window.</summary>
    /// <param name="scores">The best first.</param>
    /// <param name="oldRank">The player's place before this level.</param>
    /// <param name="newRank">The player's place in the list.</param>
    public void ShowClimb(IReadOnlyList<PlayerScore> scores, int oldRank, int newRank)
    {
        allScores = scores;
        Fill();
        if (Climb != null)
            Climb.Play(oldRank, newRank);
        Settings.SetInt(LastRankKey, newRank);
    }

    private void Fill()
    {
        if (PlayerList == null)
            return;
        var shown = allScores.Where(one => one.Score > 0).DistinctBy(one => one.PlayerId).Take(RowLimit);
        PlayerList.Fill([.. shown.Select(one => new TournamentPlayer(one.PlayerId, one.UserName, one.Score))]);
    }

    /// <summary>The player has tapped their own row. If they have not chosen a face yet, they can do so now.</summary>
    public void OpenAvatarPopup()
    {
        if (!InputController.IsInputEnabled || Settings.GetInt(AvatarSelection.ChosenKey) != 0)
            return;
        InputController.Instance.DisableInputFor(TapPause);
        ScreenStack.Instance.OpenScreen("UserAvatarSelection");
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (NewestWin.Level is not null)
            ScreenStack.Instance.OpenScreen(ScreenNames.LevelComplete);
    }
}
