using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the cloud what the tournament of ghosts has to know, and tells it the player's score.</summary>
internal sealed class GhostCloud : ISlotCloud
{
    private const string SlotIndex = "SlotNo-StartTime-index";

    private readonly ConfirmedScore confirmedScore = new();

    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    public void RequestPlace(int tournamentId, Action<RequestStatus> answer) =>
        GhostPlaces.JoinOrResume(tournamentId, answer);

    public void RequestPlayers(SlotPlace place) =>
        TableReader.Query(
            TournamentTables.GhostPlaces,
            SlotIndex,
            new Row { ["SlotNo"] = place.SlotNumber, ["StartTime"] = place.StartTime },
            DeviceHandover.OnlyForSamePlayer<Row>(row => Ghosts.AddRow(TournamentTables.PlayerOf(row))),
            DeviceHandover.OnlyForSamePlayer<int>(_ => Ghosts.FinishList())
        );

    /// <summary>The tournament's own row has named all prizes, so this is known at once.</summary>
    public void RequestPrize(int rank) => Ghosts.SetPrize(GhostPrizes.Of(rank));

    public void ClaimPrize(int tournamentId, Action<RequestStatus> answer) =>
        PrizeClaim.Claim(TournamentTables.GhostPlaces, tournamentId, answer);

    public void SendScore(int tournamentId, int score)
    {
        if (!CloudAccess.IsAvailable)
            return;
        var key = TournamentTables.PlaceKeyOf(tournamentId);
        CloudRow.Update(TournamentTables.GhostPlaces, key, [Change.Set("Score", score)], () => OnConfirmed(score));
    }

    private void OnConfirmed(int score)
    {
        confirmedScore.Store(score);
        Ghosts.FetchPlayers();
    }

    public bool IsOutdated(TournamentPlayer row, int score)
    {
        // Shortly after a new score has reached the cloud, its list may still show the old one.
        var isListLate = confirmedScore.MayBeMissingInList(score);
        return row.Score < score && !isListLate;
    }
}
