using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's points in the tournament of ghosts, and their place in the list.</summary>
public sealed partial class GhostTournamentController
{
    /// <summary>
    /// Settings key: the player's place in the list as they have seen it last. From there their row climbs to the
    /// present one.
    /// </summary>
    public const string ShownRankKey = "TournamentUserRank";

    private readonly ConfirmedScore confirmedScore = new();

    /// <summary>
    /// The player has just got a place. That in the next list counts as seen, so no climb to it is shown.
    /// </summary>
    private bool isNextRankSeen;

    protected override void OnPlaceTaken()
    {
        Settings.SetInt(SilentKey, 0);
        isNextRankSeen = true;
    }

    /// <summary>Ghosts caught so far in the level that is being played.</summary>
    public void ShowLevelScore(int score) => TellLevelScore(score);

    protected override void SendScore() => GhostList.SendScore(OwnScore, TournamentId);

    internal void OnScoreConfirmed(int score)
    {
        confirmedScore.Note(score);
        FetchPlayers();
    }

    protected override void AskForList() => GhostList.Fetch(TournamentStartTime, SlotNumber);

    /// <summary>
    /// A row of the player's with a lower score than theirs is written again, unless only the list lags behind.
    /// </summary>
    protected override bool IsOutdated(TournamentPlayer row) =>
        base.IsOutdated(row) && !confirmedScore.MayBeMissingInList(OwnScore);

    protected override void ReportListFetched()
    {
        if (isNextRankSeen)
            Settings.SetInt(ShownRankKey, OwnRank);
        isNextRankSeen = false;
        base.ReportListFetched();
    }
}
