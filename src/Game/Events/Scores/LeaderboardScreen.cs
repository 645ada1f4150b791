using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>After a won level: how the player's score climbs over those of others. The usual window of a won level follows.</summary>
public sealed class LeaderboardScreen : Component, IWindow
{
    private const float InputPause = 3, WindowLoading = 0.7f;

    private IReadOnlyList<PlayerScore> scores = [];

    public StandingsList? PlayerList;
    public StandingsClimb? Climb;
    public TextView? LevelText;

    protected override void OnEnable()
    {
        AvatarSelection.OnAvatarChanged += Fill;
        InputController.Instance.DisableInputFor(InputPause);
        OrientationDetector.Instance.UnlockOrientation(false);
        if (LevelScreen.Instance != null) LevelScreen.Instance.OpenPowers();
        if (LevelText != null) LevelText.SetFormattedTextById("txt_level", new TextPlaceholder("###", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture)));
    }

    void IWindow.OnOpened() => StartRoutine(this.PaleWhileShut());

    protected override void OnDisable() => AvatarSelection.OnAvatarChanged -= Fill;

    /// <summary>Whoever opens the window calls this.</summary>
    /// <param name="scores">The best first.</param>
    /// <param name="oldRank">The player's place before this level.</param>
    /// <param name="newRank">The player's place in the list.</param>
    public void ShowClimb(IReadOnlyList<PlayerScore> scores, int oldRank, int newRank)
    {
        this.scores = scores;
        Fill();
        if (Climb != null) Climb.Play(oldRank, newRank);
        Settings.SetInt("Leaderboard_LastRank", newRank);
    }

    private void Fill()
    {
        if (PlayerList == null) return;
        PlayerList.Fill([.. scores.Where(one => one.Score > 0).DistinctBy(one => one.PlayerId).Take(LevelScoreboard.Instance.RowLimit)
            .Select(one => new TournamentPlayer(one.PlayerId, one.UserName, one.Score))]);
    }

    /// <summary>Whoever has no face of their own yet may choose one by their row.</summary>
    public void OpenAvatarPopup()
    {
        if (!InputController.IsInputEnabled || Settings.GetInt(AvatarSelection.ChosenKey) != 0) return;
        InputController.Instance.DisableInputFor(InputPause / 6);
        ScreenStack.Instance.OpenScreen("UserAvatarSelection", requiresLoading: false, WindowLoading);
    }

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (WonWindow.Win is not null) ScreenStack.Instance.OpenScreen(ScreenNames.LevelComplete, requiresLoading: false, WindowLoading);
    }
}
