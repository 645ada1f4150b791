namespace Pelloria.Game;

/// <summary>
/// The player's place in a ranked tournament, and their points there. The cloud has a row with both, and that counts.
/// This device stores them, too: the cloud may not be reachable, or the game was closed before it had heard of the last
/// points.
/// </summary>
/// <param name="prefix">Stands before the names of the settings: every kind of tournament has its own.</param>
internal sealed class PlayerPlace(string prefix)
{
    private readonly StoredPlace stored = new(prefix);

    private readonly PostponedPlaces postponed = new(prefix + "TournamentsAhead");

    public SlotPlace Place { get; private set; } = SlotPlace.None;

    /// <summary>
    /// The player's points as the game shows them. See <see cref="NewestScore"/> for what they add up.
    /// </summary>
    public int Score { get; private set; }

    // ---- What is stored: known as soon as the game starts ----

    /// <summary>The tournament in which the player has a place; 0 without one.</summary>
    public int StoredId => stored.TournamentId;

    public DateTime StoredEnd => stored.End;

    /// <summary>The cloud is being asked for the place. Until it answers, what is stored counts.</summary>
    public void ReadStored() => (Place, Score) = (stored.Read(), stored.Score);

    /// <summary>The stored place counts no more.</summary>
    public void ClearStoredId() => stored.TournamentId = 0;

    // ---- The cloud answers ----

    /// <summary>
    /// The cloud has a place for the player, or may have one, and their row comes next. Only stores the place: if the
    /// game is closed before the row has come, the next start asks for it again.
    /// </summary>
    public void ExpectRow(int tournamentId, int score)
    {
        // Points of another tournament don't count here.
        var storedScore = tournamentId == StoredId ? stored.Score : 0;
        stored.TournamentId = tournamentId;
        stored.Score = Math.Max(score, storedScore);
    }

    /// <summary>Takes over the player's row, and adds points that have not reached the cloud.</summary>
    public void ApplyRow(SlotPlaceRow row, string endTime)
    {
        Place = new SlotPlace(row.TournamentNumber, row.Slot, row.StartTime, row.IsPrizeTaken);
        var isStoredTournament = row.TournamentNumber == StoredId;
        Score = isStoredTournament ? NewestScore(row.Score) : row.Score;
        stored.DeletePendingScore();
        stored.Store(Place, endTime, Score);
    }

    /// <summary>
    /// The score with points that have not reached the cloud. Say, that knows of 30. This device had 40 when the game
    /// was closed, and the player has won another 5 since it was started again: that makes 45.
    /// </summary>
    private int NewestScore(int scoreInCloud)
    {
        var scoreWhenClosed = Math.Max(scoreInCloud, stored.Score);
        return scoreWhenClosed + stored.PendingScore;
    }

    public void Clear()
    {
        stored.Clear();
        (Place, Score) = (SlotPlace.None, 0);
    }

    // ---- The player wins points ----

    public void SetScore(int score) => Score = stored.Score = score;

    /// <summary>
    /// The player has won points since the game was started, and the cloud has not answered yet. <see cref="ApplyRow"/>
    /// adds them.
    /// </summary>
    public void AddPendingScore(int score) => stored.PendingScore += score;

    /// <summary>For <see cref="ComponentsDemo"/> and tests: nothing is stored.</summary>
    public void ShowSampleScore(int score) => Score = score;

    // ---- A tournament that has not begun yet, going by the device's clock ----

    public bool HasNotStarted => PostponedPlaces.IsWellInFuture(Place.StartTime);

    /// <summary>
    /// Puts the place and its points aside until their time comes. Until then the player has no place.
    /// </summary>
    public void Postpone()
    {
        stored.BackUpPoints(Place.TournamentId);
        postponed.Add(Place.TournamentId, Place.StartTime);
        Clear();
    }

    /// <summary>Without a place, the player gets back one that was put aside, if its time has come.</summary>
    /// <returns>The tournament of the place that the player has now; 0 without one.</returns>
    public int RestorePostponed()
    {
        if (StoredId != 0)
            return StoredId;
        var id = postponed.RemoveFirstDue();
        if (id == 0)
            return 0;
        stored.RestorePoints(id);
        stored.TournamentId = id;
        return id;
    }
}
