namespace Pelloria.Game;

/// <summary>
/// Puts a place aside if its tournament has not begun yet, going by the device's clock. That clock is wrong now, or was
/// wrong when the player joined. The place, its points and a prize that may wait are kept until their time comes.
/// Meanwhile the player can take part in other tournaments.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private PostponedPlaces PostponedPlaces => field ??= new PostponedPlaces(Prefix + "TournamentsAhead");

    private bool HasNotBegun => PostponedPlaces.IsAhead(TournamentStartTime);

    private void Postpone()
    {
        Stored.PutPointsAside(TournamentId);
        PostponedPlaces.Add(TournamentId, TournamentStartTime);
        ResetTournament();
    }

    /// <summary>Without a place, the player gets back one that was postponed, if its time has come.</summary>
    /// <returns>The tournament of the place that the player has now; 0 without one.</returns>
    internal int TakeUpPlace()
    {
        if (StoredId != 0)
            return StoredId;
        var id = PostponedPlaces.TakeFirstDue();
        if (id == 0)
            return 0;
        Stored.TakePointsBack(id);
        Stored.TournamentId = id;
        return id;
    }
}
