using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a ranked tournament, in three steps. When the time is over, the list of players is fetched once more. Its
/// ranks decide: the first ones can win a prize. The cloud says which, or that there is none, and then the map tells
/// the player.
/// </summary>
public abstract partial class SlotTournament<T>
{
    /// <summary>What the last list and the cloud have decided so far.</summary>
    private SlotResult Result => field ??= new SlotResult(Names.PrizeKey);

    // ---- 1. The time is over ----

    /// <summary>The tournament's clock calls this once a second.</summary>
    internal void OnTimeLeft(TimeSpan left)
    {
        if (!IsRunning)
            return;
        if (left <= TimeSpan.Zero)
            HandleTimeOver();
        else if (PlayerPlace.HasNotStarted)
            Postpone();
    }

    private void HandleTimeOver()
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
        OnRanked(PlayerRank, players.IsPlayerAlone ? 0 : PlayerScore);

        switch (Result.Decide(PlayerRank))
        {
            case SlotResultState.AwaitsPrize:
                Cloud.RequestPrize(PlayerRank);
                break;
            case SlotResultState.Lost:
                AnnounceResult(hasWon: false);
                break;
            case SlotResultState.Won:
                // An earlier list has led to the prize, and the map has told the player.
                break;
        }
    }

    // ---- 3. The cloud says what a rank wins ----

    public void SetPrize(string? rewards)
    {
        if (rewards is not null)
            Result.StorePrize(rewards);
        // A window may have asked, only to show what a rank wins. Then nothing waits for the answer.
        if (Result.State != SlotResultState.AwaitsPrize)
            return;
        var hasWon = rewards is not null;
        Result.SetOutcome(hasWon);
        AnnounceResult(hasWon);
    }

    /// <summary>The prize can't be read yet: the next list that comes asks for it again.</summary>
    public void HoldResult() => Result.Hold();

    /// <summary>
    /// Nobody will mend a prize any more that could not be read. The page of src/Game/Cloud names this day, too.
    /// </summary>
    public bool IsLongOver => PlayerPlace.StoredEnd.AddDays(1) < Clock.UtcNow;

    // ---- What the map has to tell ----

    public bool HasWonPrize => Result.State is SlotResultState.AwaitsPrize or SlotResultState.Won;

    public bool HasEndedWithoutPrize => Result.State == SlotResultState.Lost;

    // ---- What each kind may add, in this order ----

    /// <summary>The time is over. The last ranks are still to come.</summary>
    protected virtual void OnTimeOver() { }

    /// <summary>The last ranks are known.</summary>
    protected virtual void OnRanked(int rank, int score) { }

    /// <summary>Lets the map tell the player whether they have won a prize.</summary>
    protected abstract void AnnounceResult(bool hasWon);
}
