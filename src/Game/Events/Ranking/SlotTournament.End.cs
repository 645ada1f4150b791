using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a ranked tournament. When its time is over the list is fetched once more, for the last ranks; then the
/// cloud says what the player's rank has won, and the map tells it.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private SlotResult Result => field ??= new SlotResult(PrizeKey);

    // ---- Which window the map has to open ----

    /// <summary>The player takes part, and has not been greeted.</summary>
    public bool ShouldShowStartScreen { get; set; }

    /// <summary>The player has won a prize.</summary>
    public bool ShouldShowRewardScreen => Result.IsAmongWinners;

    /// <summary>The tournament is over, and the player has won nothing.</summary>
    public bool ShouldShowCloseScreen => Result.IsLost;

    // ---- The time is over ----

    /// <summary>The tournament's clock calls this once a second.</summary>
    internal void OnTimeLeft(TimeSpan left)
    {
        if (left <= TimeSpan.Zero)
            EndTournament();
        else if (IsRunning && Own.HasNotBegun)
            Postpone();
    }

    private void EndTournament()
    {
        if (!IsRunning)
            return;
        phase = Phase.Over;
        Result.Hold();
        OnTimeOver();
        Listeners.Call(OnRunningChanged, false);
        // With the last row of the answer, FinishList calls DecideResult.
        FetchPlayers();
    }

    // ---- What the player has won ----

    /// <summary>
    /// The last ranks are known. If the player's is among the first, the cloud is asked for the prize.
    /// </summary>
    private void DecideResult()
    {
        players.FixFinalRank();
        ShouldShowStartScreen = false;
        OnRanked(OwnRank, players.IsPlayerAlone ? 0 : OwnScore);

        Result.Decide(OwnRank);
        if (Result.IsLost)
            TellResult(hasWon: false);
        else if (Result.AwaitsPrize)
            AskForPrize(OwnRank);
        // Otherwise the prize is known: an earlier list has led to it, and the map has been told.
    }

    public void SetPrize(string? rewards)
    {
        if (rewards is not null)
            Result.StorePrize(rewards);
        // While the tournament runs, a window only shows what the player's present rank would win.
        if (!IsOver)
            return;

        if (rewards is null)
        {
            // The player hears what those behind the winners hear.
            Result.NoteNoPrize();
            DecideResult();
            return;
        }

        Result.Win();
        TellResult(hasWon: true);
    }

    public void HoldResult() => Result.Hold();

    public bool IsLongOver => Own.StoredEnd.AddDays(1) < Clock.Utc;

    // ---- The tournament is forgotten ----

    public void ResetTournament()
    {
        Own.Forget();
        players = new SlotPlayers(RankWithoutPlace);
        Result.DeleteStoredPrize();
        Result.Forget();
        ShouldShowStartScreen = false;
        placeRequest.NoteAnswered();
        EndClock.MoveEnd(TimeSpan.Zero);
        phase = Phase.None;
        Listeners.Call(OnRunningChanged, false);
        OnReset();
    }

    // ---- What each kind may add ----

    /// <summary>The time is over. The last places are still to come.</summary>
    protected virtual void OnTimeOver() { }

    /// <summary>The last places are known.</summary>
    protected virtual void OnRanked(int rank, int score) { }

    /// <summary>Lets the map tell the player whether they have won a prize. That is known now.</summary>
    protected abstract void TellResult(bool hasWon);

    protected virtual void OnReset() { }
}
