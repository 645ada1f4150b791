using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>After a won level: how the player's score climbs over those of others. The usual window of a won level follows.</summary>
public sealed class LeaderboardScreen : Component, IWindow
{
    private const float InputPause = 3, WindowLoading = 0.7f;

    public int CurrentRank, OldRank;

    /// <summary>The best first.</summary>
    public List<PlayerScore> Scores = [];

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

    /// <summary>Whoever opens it gives it the list and the two places, and calls this.</summary>
    public void ShowClimb()
    {
        Fill();
        if (Climb != null) Climb.Play(OldRank, CurrentRank);
        Settings.SetInt("Leaderboard_LastRank", CurrentRank);
    }

    private void Fill()
    {
        if (PlayerList == null) return;
        PlayerList.Fill([.. Scores.Where(one => one.Score > 0).DistinctBy(one => one.PlayerId).Take(LevelScoreboard.Instance.RowLimit)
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
