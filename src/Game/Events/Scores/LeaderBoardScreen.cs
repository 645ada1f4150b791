using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>After a won level: how the player's score climbs over those of others. The usual window of a won level follows.</summary>
public sealed class LeaderBoardScreen : Component, IWindow
{
    private const float InputPause = 3, WindowLoading = 0.7f;

    public int currentRank, oldRank;

    /// <summary>The best first.</summary>
    public List<LevelScoreDetails> lst_scoreDetails = [];

    public StandingsList? Standings;
    public StandingsClimb? Climb;
    public TextView? txtLevel;

    protected override void OnEnable()
    {
        SelectAvatar.OnDataChanged += Fill;
        InputController.instance.DisableInputForDelay(InputPause);
        OrientationDetector.instance.UnlockOrientation(false);
        if (GamePlayUI.instance != null) GamePlayUI.instance.isPowerInUse = false;
        if (txtLevel != null) txtLevel.setFormattedTextWithID("txt_level", new TextFormation("###", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture)));
    }

    void IWindow.OnOpened() => StartRoutine(this.PaleWhileShut());

    protected override void OnDisable() => SelectAvatar.OnDataChanged -= Fill;

    /// <summary>Whoever opens it gives it the list and the two places, and calls this.</summary>
    public void SetContainerPosition()
    {
        Fill();
        if (Climb != null) Climb.Play(oldRank, currentRank);
        Settings.SetInt("Leaderboard_LastRank", currentRank);
    }

    private void Fill()
    {
        if (Standings == null) return;
        Standings.Fill([.. lst_scoreDetails.Where(one => one.score > 0).DistinctBy(one => one.uID).Take(LeaderBoardManager_LC.Instance.leaderBoardUsersLimit)
            .Select(one => new TournamentPlayersDetails { Unique_Id = one.uID, Name = one.userName, Score = one.score })]);
    }

    /// <summary>Whoever has no face of their own yet may choose one by their row.</summary>
    public void OpenAvatarPopup()
    {
        if (!InputController.canInput || Settings.GetInt(SelectAvatar.ChosenKey) != 0) return;
        InputController.instance.DisableInputForDelay(InputPause / 6);
        StackManager.instance.SpawnUIScreen("UserAvatarSelection", doRequireLoading: false, WindowLoading);
    }

    public void OnCloseButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.None, nameof(onclose));

    public void onclose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (WonWindow.levData is not null) StackManager.instance.SpawnUIScreen(ScreenNames.LevelComplete, doRequireLoading: false, WindowLoading);
    }
}
