using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the player's place in a ranked tournament: for a new one, or for the one that this device has
/// stored. With the answer the player takes part, unless the tournament has not begun yet or is settled already.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private readonly PendingRequest placeRequest = new(longestAnswer: 30);

    public bool ShouldShowStartScreen { get; set; }

    public void JoinOrResume()
    {
        if (IsRunning)
            BringUpToDate();
        else if (CanAskForPlace)
            GetPlace();
    }

    /// <summary>Another device may have won points meanwhile, and the makers may have changed the end.</summary>
    private void BringUpToDate() => Cloud.AskForPlace(TournamentId, _ => FetchPlayers());

    /// <summary>Goes on with the stored place, or gets a new one if there is none.</summary>
    private void GetPlace()
    {
        players.AwaitNewList();
        OwnPlace.ReadStored();
        if (OwnPlace.HasNotBegun)
            Postpone();
        else
            AskForPlace(isNew: StoredId == 0);
    }

    private bool CanAskForPlace
    {
        get
        {
            var couldWinNoPoints = StoredId == 0 && WaitsForNewLevels;
            var isPlayerKnown = PlayerName.ForOthers.Length > 0;
            return isPlayerKnown && !couldWinNoPoints && !placeRequest.IsOnItsWay;
        }
    }

    /// <param name="isNew">The player has no place so far, and gets a new one.</param>
    private void AskForPlace(bool isNew)
    {
        placeRequest.NoteSent();
        Cloud.AskForPlace(StoredId, status =>
        {
            placeRequest.NoteAnswered();
            // If the first answer was slow, a second request may have been faster.
            if (status == RequestStatus.Success && !IsRunning)
                UsePlace(isNew);
        });
    }

    /// <summary>The cloud has a place for the player: <see cref="SetPlace"/> has just got it.</summary>
    private void UsePlace(bool isNew)
    {
        if (OwnPlace.Place.IsPrizeTaken)
            SettleTakenPrize();
        else if (OwnPlace.HasNotBegun)
            Postpone();
        else
            TakePart(isNew);
    }

    private void TakePart(bool isNew)
    {
        OnPlaceTaken();
        var hasTimeLeft = EndClock.RemainingTime > 0;
        var hasEndedWhileClosed = !hasTimeLeft && !isNew;
        if (hasTimeLeft)
            Run(isNew);
        else if (hasEndedWhileClosed)
            phase = Phase.Over;
        // Otherwise it has ended while the player was joining: they could win nothing, and hear of no result.

        // Until the list comes, the player is alone in it. If the tournament is over, the list decides the result.
        players.Put(new TournamentPlayer(UserProfile.PlayerId, PlayerName.ForOthers, OwnScore, SlotNumber));
        players.Sort();
        FetchPlayers();
    }

    private void Run(bool isNew)
    {
        phase = Phase.Running;
        // The makers may have moved the end of a tournament that was over here.
        Result.Forget();
        if (isNew)
            ShouldShowStartScreen = true;
        EndClock.StartTimer();
        OnBegun(isNew);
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

    /// <param name="isNew">The player has just joined. If not, they go on after a start of the game.</param>
    protected virtual void OnBegun(bool isNew) { }
}
