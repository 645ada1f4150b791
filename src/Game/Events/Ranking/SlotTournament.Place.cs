using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's place in a ranked tournament: in which one it is, and how many points it has. The cloud's row and what
/// this device has stored are put together here.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private SlotPlace place = SlotPlace.None;

    private StoredPlace Stored => field ??= new StoredPlace(Prefix);

    public int TournamentId => place.TournamentId;

    /// <summary>
    /// The tournament in which the player has a place. It is known as soon as the game starts, before the cloud has
    /// answered; 0 without one.
    /// </summary>
    internal int StoredId => Stored.TournamentId;

    public int SlotNumber => place.SlotNumber;

    public string TournamentStartTime => place.StartTime;

    /// <summary>The player's stored place counts no more.</summary>
    internal void ForgetPlace() => Stored.TournamentId = 0;

    public void ExpectPlace(int tournamentId, int score)
    {
        var storedScore = tournamentId == StoredId ? Stored.Score : 0;
        Stored.TournamentId = tournamentId;
        Stored.Score = Math.Max(score, storedScore);
    }

    public void SetPlace(SlotPlaceRow row, string endTime)
    {
        DropClaimIfPaidElsewhere(row);
        SetEnd(endTime);
        place = new SlotPlace(row.TournamentNumber, row.Slot, row.StartTime, row.IsPrizeTaken);
        OwnScore = ScoreWithUnsentPoints(row);
        Stored.DeleteEarlyScore();
        Stored.Store(place, endTime, OwnScore);

        var isCloudBehind = OwnScore > row.Score;
        if (isCloudBehind && !row.IsPrizeTaken && hasAskedForPlace)
            ReportScore();
    }

    /// <summary>This device may have asked for the prize, too, but it must not be paid twice.</summary>
    private void DropClaimIfPaidElsewhere(SlotPlaceRow row)
    {
        var hasOtherDeviceClaimed =
            row.ClaimedBy is not null && row.ClaimedBy != CoinLedger.Current.CountChanges().Device;
        if (hasOtherDeviceClaimed)
            Claim.TryDelete(row.TournamentNumber);
    }

    /// <summary>Adds points that this device has stored, and that have not reached the cloud.</summary>
    private int ScoreWithUnsentPoints(SlotPlaceRow row)
    {
        if (row.TournamentNumber != StoredId)
            return row.Score;
        // The game may have been closed before the last points were sent.
        var scoreAtLastClose = Math.Max(row.Score, Stored.Score);
        return scoreAtLastClose + Stored.EarlyScore;
    }

    protected virtual void SetEnd(string endTime) => EndClock.MoveEnd(DateText.Read(endTime) - Clock.Utc);
}
