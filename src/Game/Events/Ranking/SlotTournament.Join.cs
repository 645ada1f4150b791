using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the player's place in a ranked tournament: for a new one, or for the one that this device has
/// stored. The answer decides whether the tournament runs, is over, or is settled.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private readonly PendingRequest placeRequest = new(longestAnswer: 30);

    /// <summary>
    /// This session has asked for the player's place. One that is found before that is only announced: the cloud is
    /// asked for it in a moment.
    /// </summary>
    private bool hasAskedForPlace;

    public void JoinOrResume()
    {
        if (IsRunning)
        {
            // Another device may have won points meanwhile, and the makers may have changed the end.
            AskForPlace(_ => FetchPlayers());
            return;
        }

        var couldWinNoPoints = StoredId == 0 && WaitsForNewLevels;
        var hasName = PlayerName.OrShortId.Length > 0;
        if (placeRequest.IsOnItsWay || couldWinNoPoints || !hasName)
            return;

        hasAskedForPlace = true;
        OnAskingForPlace();
        players.AwaitNewList();
        Own.ReadStored();
        if (Own.HasNotBegun)
        {
            Postpone();
            return;
        }

        placeRequest.NoteSent();
        var isNew = TournamentId == 0;
        AskForPlace(status => OnAnswer(status, isNew));
    }

    /// <summary>
    /// The cloud has answered. If it has a place for the player, it has called <see cref="SetPlace"/> before.
    /// </summary>
    private void OnAnswer(RequestStatus status, bool isNew)
    {
        placeRequest.NoteAnswered();
        if (IsRunning)
            return;

        if (status != RequestStatus.Success)
            OnPlaceRefused();
        else if (Own.Place.IsPrizeTaken || IsSettled)
            SettleTakenPrize();
        else if (Own.HasNotBegun)
            Postpone();
        else
            TakePart(isNew);
    }

    private void TakePart(bool isNew)
    {
        OnPlaceTaken();
        if (EndClock.RemainingTime > 0)
            Run(isNew);
        else
            SkipToEnd(isNew);

        // Until the list comes, the player is alone in it. If the time is over, the list decides the result.
        players.Put(new TournamentPlayer(UserProfile.PlayerId, PlayerName.OrShortId, OwnScore, SlotNumber));
        players.Sort();
        FetchPlayers();
    }

    /// <summary>
    /// The time was over before the cloud answered. A player who has got the place only now could win no points, and
    /// hears of no result.
    /// </summary>
    private void SkipToEnd(bool isNew) => phase = isNew ? Phase.None : Phase.Over;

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

    protected virtual void OnAskingForPlace() { }

    protected virtual void OnPlaceRefused() { }

    /// <summary>The player has a place, new or old. Its time may be over.</summary>
    protected virtual void OnPlaceTaken() { }

    /// <param name="isNew">The player has just joined. If not, they go on after a start of the game.</param>
    protected virtual void OnBegun(bool isNew) { }
}
