using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the player's place in a ranked tournament: for a new one, or for the one that this device has
/// stored. The answer decides whether the tournament runs, is over, or is settled.
/// </summary>
public abstract partial class SlotTournament<T>
{
    /// <summary>Seconds after which a request for a place counts as lost.</summary>
    private const double LongestAnswer = 30;

    /// <summary>
    /// The time on <see cref="Stage.RealTime"/> until which no other request for a place is sent; 0 if none is on its
    /// way.
    /// </summary>
    private double answerDue;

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

        var isAnswerDue = Stage.Current.RealTime < answerDue;
        var couldWinNoPoints = StoredId == 0 && WaitsForNewLevels;
        if (isAnswerDue || couldWinNoPoints || OwnName.Length == 0)
            return;

        hasAskedForPlace = true;
        OnAskingForPlace();
        ReadStoredPlace();
        if (HasNotBegun)
        {
            Postpone();
            return;
        }

        answerDue = Stage.Current.RealTime + LongestAnswer;
        var isNew = TournamentId == 0;
        AskForPlace(status => OnAnswer(status, isNew));
    }

    /// <summary>The player's name in the list. Without one they are known by their short id.</summary>
    public static string OwnName
    {
        get
        {
            var name = PlayerName.Shown;
            var isOwn =
                name is { Length: > 0 } && name != PlayerName.Guest && name != LocaleManager.Instance.GetText("txtYou");
            return isOwn ? name : PlayerName.ShortId;
        }
    }

    private void ReadStoredPlace()
    {
        players.AwaitNewList();
        place = Stored.Read();
        OwnScore = Stored.Score;
    }

    /// <summary>The cloud has answered. If it has a place for the player, <see cref="SetPlace"/> knows it.</summary>
    private void OnAnswer(RequestStatus status, bool isNew)
    {
        answerDue = 0;
        if (IsRunning)
            return;
        if (status != RequestStatus.Success)
            OnPlaceRefused();
        else if (place.IsPrizeTaken || IsSettled)
            SettleTakenPrize();
        else if (HasNotBegun)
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
            phase = isNew ? Phase.None : Phase.Over;
        players.Put(new TournamentPlayer(UserProfile.PlayerId, OwnName, OwnScore, SlotNumber));
        players.Sort();
        FetchPlayers();
    }

    private void Run(bool isNew)
    {
        phase = Phase.Running;
        // The makers may have moved the end of a tournament that was over here.
        ForgetResult();
        if (isNew)
            ShouldShowStartScreen = true;
        EndClock.StartTimer();
        OnBegun(isNew);
        Listeners.Call(OnRunningChanged, true);
    }

    // ---- What each kind may do besides ----

    protected virtual void OnAskingForPlace() { }

    protected virtual void OnPlaceRefused() { }

    /// <summary>The player has a place, new or old. Its time may be over.</summary>
    protected virtual void OnPlaceTaken() { }

    /// <param name="isNew">The player has just joined. If not, they go on after a start of the game.</param>
    protected virtual void OnBegun(bool isNew) { }
}
