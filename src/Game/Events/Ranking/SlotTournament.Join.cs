using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the player's place in a ranked tournament: for a new one, or for the one that this device has
/// stored. With the answer the player takes part, unless the tournament has not begun yet or is settled already.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private readonly PendingRequest placeRequest = new(timeout: 30);

    public bool ShouldShowStartScreen { get; set; }

    public void JoinOrResume()
    {
        if (IsRunning)
            Refresh();
        else if (CanRequestPlace)
            StartJoining();
    }

    /// <summary>Another device may have won points meanwhile, and the makers may have changed the end.</summary>
    private void Refresh() => Cloud.RequestPlace(TournamentId, _ => FetchPlayers());

    /// <summary>Goes on with the stored place, or gets a new one if there is none.</summary>
    private void StartJoining()
    {
        players.AwaitNewList();
        PlayerPlace.ReadStored();
        if (PlayerPlace.HasNotStarted)
            Postpone();
        else
            RequestPlace(isNew: StoredId == 0);
    }

    private bool CanRequestPlace
    {
        get
        {
            var couldWinNoPoints = StoredId == 0 && WaitsForNewLevels;
            var isPlayerKnown = PlayerName.ForOthers.Length > 0;
            return isPlayerKnown && !couldWinNoPoints && !placeRequest.IsPending;
        }
    }

    /// <param name="isNew">The player has no place so far, and gets a new one.</param>
    private void RequestPlace(bool isNew)
    {
        placeRequest.MarkSent();
        Cloud.RequestPlace(StoredId, status =>
        {
            placeRequest.MarkAnswered();
            // If the first answer was slow, a second request may have been faster.
            if (status == RequestStatus.Success && !IsRunning)
                UsePlace(isNew);
        });
    }

    /// <summary>
    /// The cloud has a place for the player. <see cref="SetPlace"/> was called before this, and has stored it in
    /// <see cref="PlayerPlace"/>.
    /// </summary>
    private void UsePlace(bool isNew)
    {
        if (PlayerPlace.Place.IsPrizeTaken)
            SettleTakenPrize();
        else if (PlayerPlace.HasNotStarted)
            Postpone();
        else
            TakePart(isNew);
    }

    private void TakePart(bool isNew)
    {
        OnPlaceTaken();
        var hasTimeLeft = EndClock.RemainingTime > 0;
        if (hasTimeLeft)
            Run(isNew);
        else
            phase = Phase.Over;

        // Until the list comes, the player is alone in it. If the tournament is over, the list decides the result.
        players.AddOrUpdate(new TournamentPlayer(UserProfile.PlayerId, PlayerName.ForOthers, PlayerScore, SlotNumber));
        players.Sort();
        FetchPlayers();
    }

    private void Run(bool isNew)
    {
        phase = Phase.Running;
        // The makers may have moved the end of a tournament that was over here.
        Result.Reset();
        if (isNew)
            ShouldShowStartScreen = true;
        EndClock.StartCountdown();
        OnStarted(isNew);
        Listeners.Call(OnRunningChanged, true);
    }

    // ---- What each kind may add ----

    /// <summary>
    /// A player who has won the last level can win no points, and gets no new place. They keep one that they have.
    /// </summary>
    protected virtual bool WaitsForNewLevels =>
        UserProfile.LastUnlockedLevel > UserProfile.TotalLevels
        && UserProfile.LastUnlockedLevel >= PublishedLevels.Count;

    /// <summary>The player has a place, new or old. Its time may be over.</summary>
    protected virtual void OnPlaceTaken() { }

    /// <param name="isNew">The player has just joined. If not, they go on with a place that they had.</param>
    protected virtual void OnStarted(bool isNew) { }
}
