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

    /// <summary>For so many seconds the list may lag behind what the cloud has confirmed.</summary>
    private const double ListLag = 60;

    /// <summary>
    /// The player has just got a place. That in the next list counts as seen, so no climb to it is shown.
    /// </summary>
    private bool isNextRankSeen;

    /// <summary>The score that the cloud has confirmed last.</summary>
    private int confirmedScore;

    /// <summary>When that was, in seconds since the game was started.</summary>
    private double confirmedAt;

    /// <summary>Ghosts caught so far in the level that is being played.</summary>
    public void ShowLevelScore(int score) => TellLevelScore(score);

    protected override void SendScore() => GhostList.SendScore(OwnScore, TournamentId);

    internal void OnScoreConfirmed(int score)
    {
        confirmedScore = score;
        confirmedAt = Stage.Current.RealTime;
        FetchPlayers();
    }

    protected override void AskForList() => GhostList.Fetch(TournamentStartTime, SlotNumber);

    /// <summary>
    /// A row of the player's with a lower score than theirs is written again. But if the cloud has confirmed that score
    /// within the last minute, the row is right already, and only the list lags behind.
    /// </summary>
    protected override bool IsOutdated(TournamentPlayer row)
    {
        var isScoreConfirmed = confirmedScore >= OwnScore;
        var mayListLag = Stage.Current.RealTime - confirmedAt <= ListLag;
        return base.IsOutdated(row) && !(isScoreConfirmed && mayListLag);
    }

    protected override void ReportListFetched()
    {
        if (isNextRankSeen)
            Settings.SetInt(ShownRankKey, OwnRank);
        isNextRankSeen = false;
        base.ReportListFetched();
    }
}
