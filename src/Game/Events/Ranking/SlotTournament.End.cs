using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a ranked tournament. When its time is over the list is fetched once more, for the last ranks. The first
/// ten win a prize, which the cloud names. Then the map tells the player how they have done.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private SlotResult Result => field ??= new SlotResult(Names.PrizeKey);

    // ---- Which window the map has to open ----

    public bool ShouldShowStartScreen { get; set; }

    public bool ShouldShowRewardScreen => Result.State is SlotResultState.AwaitsPrize or SlotResultState.Won;

    public bool ShouldShowCloseScreen => Result.State == SlotResultState.Lost;

    // ---- The time is over ----

    /// <summary>The tournament's clock calls this once a second.</summary>
    internal void OnTimeLeft(TimeSpan left)
    {
        if (!IsRunning)
            return;
        if (left <= TimeSpan.Zero)
            EndTime();
        else if (OwnPlace.HasNotBegun)
            Postpone();
    }

    private void EndTime()
    {
        phase = Phase.Over;
        OnTimeOver();
        Listeners.Call(OnRunningChanged, false);
        // With the last row of the answer, FinishList calls DecideResult.
        FetchPlayers();
    }

    /// <summary>The last ranks are known.</summary>
    private void DecideResult()
    {
        players.FixFinalRank();
        ShouldShowStartScreen = false;
        OnRanked(OwnRank, players.IsPlayerAlone ? 0 : OwnScore);

        var state = Result.Decide(OwnRank);
        if (state == SlotResultState.Lost)
            TellResult(hasWon: false);
        else if (state == SlotResultState.AwaitsPrize)
            Cloud.AskForPrize(OwnRank);
        // Otherwise an earlier list has led to the prize, and the map has told the player.
    }

    // ---- The cloud says what a rank wins ----

    public void AskForPrize(int rank) => Cloud.AskForPrize(rank);

    public void SetPrize(string? rewards)
    {
        var isLastRank = Result.State == SlotResultState.AwaitsPrize;
        if (isLastRank)
        {
            Result.TakePrize(rewards);
            TellResult(hasWon: rewards is not null);
        }
        else
            // A window has asked, to show what the player's present rank would win.
            Result.StorePrize(rewards);
    }

    public void HoldResult() => Result.Hold();

    public bool IsLongOver => OwnPlace.StoredEnd.AddDays(1) < Clock.Utc;

    // ---- What each kind may add, in this order ----

    /// <summary>The time is over. The last ranks are still to come.</summary>
    protected virtual void OnTimeOver() { }

    /// <summary>The last ranks are known.</summary>
    protected virtual void OnRanked(int rank, int score) { }

    /// <summary>Lets the map tell the player whether they have won a prize.</summary>
    protected abstract void TellResult(bool hasWon);
}
