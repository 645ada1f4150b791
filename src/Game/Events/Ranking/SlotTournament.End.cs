using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a ranked tournament. When its time is over the list is fetched once more, for the last ranks. The first
/// ten win a prize, which the cloud names. Then the map tells the player how they have done.
/// </summary>
public abstract partial class SlotTournament<T>
{
    /// <summary>How far that has come, from the last list to the prize.</summary>
    private SlotResult Result => field ??= new SlotResult(Names.PrizeKey);

    public bool ShouldShowRewardScreen => Result.State is SlotResultState.AwaitsPrize or SlotResultState.Won;

    public bool ShouldShowCloseScreen => Result.State == SlotResultState.Lost;

    /// <summary>Nobody will mend a prize any more that could not be read.</summary>
    public bool IsLongOver => OwnPlace.StoredEnd.AddDays(1) < Clock.Utc;

    // ---- 1. The time is over ----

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
        FetchPlayers();
    }

    // ---- 2. The last list is here ----

    /// <summary>Called with each list that comes after the end. The first one decides, most often.</summary>
    private void DecideResult()
    {
        players.FixFinalRank();
        ShouldShowStartScreen = false;
        OnRanked(OwnRank, players.IsPlayerAlone ? 0 : OwnScore);

        switch (Result.Decide(OwnRank))
        {
            case SlotResultState.AwaitsPrize:
                AskForPrize(OwnRank);
                break;
            case SlotResultState.Lost:
                TellResult(hasWon: false);
                break;
            case SlotResultState.Won:
                // An earlier list has led to the prize, and the map has told the player.
                break;
        }
    }

    // ---- 3. The cloud says what a rank wins ----

    public void AskForPrize(int rank) => Cloud.AskForPrize(rank);

    public void SetPrize(string? rewards)
    {
        var hasDecided = Result.TakePrize(rewards);
        if (hasDecided)
            TellResult(hasWon: rewards is not null);
    }

    public void HoldResult() => Result.Hold();

    // ---- What each kind may add, in this order ----

    /// <summary>The time is over. The last ranks are still to come.</summary>
    protected virtual void OnTimeOver() { }

    /// <summary>The last ranks are known.</summary>
    protected virtual void OnRanked(int rank, int score) { }

    /// <summary>Lets the map tell the player whether they have won a prize.</summary>
    protected abstract void TellResult(bool hasWon);
}
