using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Explains the leagues. The first time, the tournament that is entered follows.</summary>
public sealed class LeagueIntro : Component, IWindow
{
    public SceneObject? TimerContainer;

    /// <summary>Without the time that is left.</summary>
    private bool hidesTimer;

    private bool leadsToEntry;

    internal static void Open(bool hidesTimer)
    {
        var window = ScreenStack.Instance.OpenScreen("League_Intro");
        if (window != null && window.Get<LeagueIntro>() is { } introduction) introduction.hidesTimer = hidesTimer;
    }

    protected override void OnEnable() => Analytics.Instance.LogScreen("league_info");

    protected override void OnStart()
    {
        if (Settings.GetInt(LeagueManager.IntroKey) == 1)
        {
            Settings.SetInt(LeagueManager.IntroKey, 2);
            // Whoever has won their way in meanwhile is not asked to any more.
            if (LeagueManager.Instance.IsEntryOpen) hidesTimer = leadsToEntry = true;
        }

        if (TimerContainer != null) TimerContainer.SetActive(!hidesTimer && LeagueManager.Running is { IsRunning: true } or { IsOver: true });
    }

    public void OnOkButtonPressed(Button button) => this.Tap(button, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (leadsToEntry) LeagueManager.Instance.QueueEntryScreen(true, isNext: true);
    }
}

/// <summary>Announces a tournament: what it counts, how much of it gets the player in, and how long there is time.</summary>
public sealed class LeagueEntryWindow : Component
{
    public TextView? TimerText, ProgressText, ContentText;

    private LeagueTournamentType kind;

    protected override void OnEnable()
    {
        kind = LeagueManager.CurrentTournament;
        Settings.SetInt(LeagueManager.SeenKey, 1);
        LeagueEntryClock.Ticked += ShowTime;
        ShowTime(Countdown.Write(TimeSpan.FromSeconds(LeagueEntryClock.Instance.SecondsToGetIn)));
    }

    protected override void OnDisable() => LeagueEntryClock.Ticked -= ShowTime;

    /// <summary>Who leaves the window open for days finds the time of the next tournament in its own window.</summary>
    private void ShowTime(string left)
    {
        if (TimerText != null && LeagueManager.CurrentTournament == kind) TimerText.Text = left;
    }

    protected override void OnStart()
    {
        var target = LeagueManager.Instance.MinimumEntryScore;
        var isStar = kind == LeagueTournamentType.Star;
        var amount = (isStar ? target / EventCredits.PointsOfStar : target).ToString(CultureInfo.InvariantCulture);
        if (ContentText != null) ContentText.SetFormattedTextById(isStar ? "title_StarleagueMsg" : "title_BlastleagueMsg", new TextPlaceholder("###", amount));
        if (ProgressText != null) ProgressText.Text = LeagueEntryProgress.Write(kind);
        if (kind != LeagueTournamentType.None) Analytics.Instance.LogScreen(isStar ? "star_tournament_entryscreen" : "blast_tournament_entryscreen");
    }

    public void OnOkButtonPressed(Button button) => this.Tap(button, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>The time to get in has run out. The next tournament gives a new chance.</summary>
public sealed class LeagueEntryClosed : Component
{
    protected override void OnEnable() => LeagueManager.Instance.ResetCurrentTournament();

    public void OnOkButtonPressed(Button button) => this.Tap(button, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>Tells from which level on there are leagues.</summary>
public sealed class LeagueUnlockNotification : Component
{
    public TextView? UnlockedAtText;

    protected override void OnStart()
    {
        var level = FirebaseController.Instance.Config.league_tournament_min_level + 1;
        if (UnlockedAtText != null) UnlockedAtText.SetFormattedTextById("txtUnlockAt", new TextPlaceholder("###", level.ToString(CultureInfo.InvariantCulture)));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
