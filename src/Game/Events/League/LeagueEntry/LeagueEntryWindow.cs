using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Invites the player to a tournament: what it counts, how much of that gets them in, and how much time they have.
/// </summary>
public sealed class LeagueEntryWindow : Component
{
    public TextView? TimerText,
        ProgressText,
        ContentText;

    /// <summary>The tournament of this window. Another one may run by the time it is closed.</summary>
    private LeagueTournamentType kind;

    protected override void OnEnable()
    {
        kind = LeagueTournaments.CurrentKind;
        StoredLeagueEntry.MarkSeen();
        LeagueEntryClock.Ticked += ShowTime;
        ShowTime(Countdown.Format(TimeSpan.FromSeconds(LeagueEntryClock.Instance.SecondsToQualify)));
    }

    protected override void OnDisable() => LeagueEntryClock.Ticked -= ShowTime;

    private void ShowTime(string left)
    {
        if (TimerText != null && LeagueTournaments.CurrentKind == kind)
            TimerText.Text = left;
    }

    protected override void OnStart()
    {
        // The developer panel opens the window also while no tournament can be entered. It then speaks of blasts.
        var isStar = kind == LeagueTournamentType.Star;
        var target = LeagueEntryProgress.UnitsNeeded(kind);
        if (ContentText != null)
            ContentText.SetFormattedTextById(isStar ? "title_StarleagueMsg" : "title_BlastleagueMsg", target);
        if (ProgressText != null)
            ProgressText.Text = LeagueEntryProgress.Write(kind);
        if (kind != LeagueTournamentType.None)
            Analytics.Instance.LogScreen(isStar ? "star_tournament_entryscreen" : "blast_tournament_entryscreen");
    }

    public void OnOkButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
