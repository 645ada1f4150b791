using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Explains the leagues. The first time, the tournament that is entered follows.</summary>
public sealed class League_Intro : Component, IWindow
{
    public SceneObject? timerContainer;

    /// <summary>Without the time that is left; the opener sets it.</summary>
    public bool isIntroPopup;

    private bool doCallOtherPopup;

    protected override void OnEnable() => Analytics.Instance.LogScreenName("league_info");

    protected override void OnStart()
    {
        if (Settings.GetInt(LeagueManager.IntroKey) == 1)
        {
            Settings.SetInt(LeagueManager.IntroKey, 2);
            // Whoever has won their way in meanwhile is not asked to any more.
            if (LeagueManager.Instance.DoEntryCountStarted) isIntroPopup = doCallOtherPopup = true;
        }

        if (timerContainer != null) timerContainer.SetActive(!isIntroPopup && LeagueManager.Running is { isTournamentStarted: true } or { isTournamentCompleted: true });
    }

    public void OnOkButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (doCallOtherPopup) LeagueManager.Instance.DisplayEntryScreen(true, isNext: true);
    }
}

/// <summary>Announces a tournament: what it counts, how much of it gets the player in, and how long there is time.</summary>
public sealed class League_Entry : Component
{
    public TextView? txt_timer, txt_message, txt_content;

    private LeaderBoardTournaments kind;

    protected override void OnEnable()
    {
        kind = LeagueManager.CurrentTournament;
        Settings.SetInt(LeagueManager.SeenKey, 1);
        LeagueTimerController.OnLeagueTimerUpdateEvent += ShowTime;
        ShowTime(Countdown.Write(TimeSpan.FromSeconds(LeagueTimerController.Instance.SecondsToGetIn)));
    }

    protected override void OnDisable() => LeagueTimerController.OnLeagueTimerUpdateEvent -= ShowTime;

    /// <summary>Who leaves the window open for days finds the time of the next tournament in its own window.</summary>
    private void ShowTime(string left)
    {
        if (txt_timer != null && LeagueManager.CurrentTournament == kind) txt_timer.Text = left;
    }

    protected override void OnStart()
    {
        var target = LeagueManager.Instance.MinScoreForEntry;
        var isStar = kind == LeaderBoardTournaments.Star;
        var amount = (isStar ? target / EventCredits.PointsOfStar : target).ToString(CultureInfo.InvariantCulture);
        if (txt_content != null) txt_content.setFormattedTextWithID(isStar ? "title_StarleagueMsg" : "title_BlastleagueMsg", new TextFormation("###", amount));
        if (txt_message != null) txt_message.Text = LeagueScoreUpdate.Write(kind);
        if (kind != LeaderBoardTournaments.None) Analytics.Instance.LogScreenName(isStar ? "star_tournament_entryscreen" : "blast_tournament_entryscreen");
    }

    public void OnOkButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.green_button_type_2, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}

/// <summary>The time to get in has run out. The next tournament gives a new chance.</summary>
public sealed class League_EntryClose : Component
{
    protected override void OnEnable() => LeagueManager.Instance.ResetCurrentTournamentDetails();

    public void OnOkButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.green_button_type_2, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}

/// <summary>Tells from which level on there are leagues.</summary>
public sealed class LeagueUnlockNotification : Component
{
    public TextView? txtUnlockedAt;

    protected override void OnStart()
    {
        var level = FirebaseController.Instance.remoteConfig.league_tournament_min_level + 1;
        if (txtUnlockedAt != null) txtUnlockedAt.setFormattedTextWithID("txtUnlockAt", new TextFormation("###", level.ToString(CultureInfo.InvariantCulture)));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
