namespace Pelloria.Game;

/// <summary>
/// The player's place in a ranked tournament, and their points there. Both are stored on this device, too: the cloud
/// may not be reachable, or the game closed before it has heard of the last points.
/// </summary>
/// <param name="prefix">Stands before the names of the settings: every kind of tournament has its own.</param>
internal sealed class OwnPlace(string prefix)
{
    private readonly StoredPlace stored = new(prefix);

    private readonly PostponedPlaces postponed = new(prefix + "TournamentsAhead");

    public SlotPlace Place { get; private set; } = SlotPlace.None;

    public int Score { get; private set; }

    /// <summary>
    /// The tournament in which the player has a place. It is known as soon as the game starts, before the cloud has
    /// answered; 0 without one.
    /// </summary>
    public int StoredId => stored.TournamentId;

    public DateTime StoredEnd => stored.End;

    /// <summary>Goes on with what is stored, until the cloud has answered.</summary>
    public void ReadStored() => (Place, Score) = (stored.Read(), stored.Score);

    /// <summary>The cloud has a place for the player, but their row has not been read yet.</summary>
    public void ExpectRow(int tournamentId, int score)
    {
        var storedScore = tournamentId == StoredId ? stored.Score : 0;
        stored.TournamentId = tournamentId;
        stored.Score = Math.Max(score, storedScore);
    }

    /// <summary>Takes over the player's row, with the points that have not reached the cloud.</summary>
    public void TakeRow(SlotPlaceRow row, string endTime)
    {
        Place = new SlotPlace(row.TournamentNumber, row.Slot, row.StartTime, row.IsPrizeTaken);
        Score = ScoreWithUnsentPoints(row);
        stored.DeleteEarlyScore();
        stored.Store(Place, endTime, Score);
    }

    private int ScoreWithUnsentPoints(SlotPlaceRow row)
    {
        if (row.TournamentNumber != StoredId)
            return row.Score;
        // The game may have been closed before the last points were sent.
        var scoreAtLastClose = Math.Max(row.Score, stored.Score);
        return scoreAtLastClose + stored.EarlyScore;
    }

    public void Forget()
    {
        stored.Clear();
        (Place, Score) = (SlotPlace.None, 0);
    }

    /// <summary>The stored place counts no more.</summary>
    public void ForgetStoredId() => stored.TournamentId = 0;

    // ---- Points ----

    public void SetScore(int score) => Score = stored.Score = score;

    /// <summary>The player has won points before the cloud has answered. <see cref="TakeRow"/> adds them.</summary>
    public void AddEarlyScore(int score) => stored.EarlyScore += score;

    /// <summary>For the developer panel and tests: nothing is stored.</summary>
    public void SetSampleScore(int score) => Score = score;

    // ---- A tournament that has not begun yet, going by the device's clock ----

    public bool HasNotBegun => PostponedPlaces.IsAhead(Place.StartTime);

    /// <summary>
    /// Keeps the place and its points aside until their time comes. Until then the player has no place.
    /// </summary>
    public void Postpone()
    {
        stored.PutPointsAside(Place.TournamentId);
        postponed.Add(Place.TournamentId, Place.StartTime);
        Forget();
    }

    /// <summary>Without a place, the player gets back one that was postponed, if its time has come.</summary>
    /// <returns>The tournament of the place that the player has now; 0 without one.</returns>
    public int TakeUpPostponed()
    {
        if (StoredId != 0)
            return StoredId;
        var id = postponed.TakeFirstDue();
        if (id == 0)
            return 0;
        stored.TakePointsBack(id);
        stored.TournamentId = id;
        return id;
    }
}
