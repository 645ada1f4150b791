using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a ranked tournament. When its time is over the list is fetched once more, for the last ranks; then the
/// cloud says what the player's rank has won, and the map tells it.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private enum Result
    {
        /// <summary>There is nothing yet that the map could tell.</summary>
        Unknown,

        /// <summary>The player's rank is among the first. The cloud has been asked what it wins.</summary>
        PrizeAsked,

        /// <summary>The prize is known, and waits for the player.</summary>
        Won,

        /// <summary>There is no prize for the player.</summary>
        Lost,
    }

    private Result result;

    /// <summary>The rank that the stored prize belongs to, or for which it was asked; 0 for none.</summary>
    private int prizeRank;

    /// <summary>A rank for which the cloud has no prize, though it is among those that win one; 0 for none.</summary>
    private int rankWithoutPrize;

    public bool ShouldShowStartScreen { get; set; }

    public bool ShouldShowRewardScreen => result is Result.PrizeAsked or Result.Won;

    public bool ShouldShowCloseScreen => result == Result.Lost;

    public bool IsLongOver => Stored.End.AddDays(1) < Clock.Utc;

    public void HoldResult() => result = Result.Unknown;

    // ---- The time ----

    /// <summary>The tournament's clock calls this once a second.</summary>
    internal void OnTimeLeft(TimeSpan left)
    {
        if (left <= TimeSpan.Zero)
            EndTournament();
        else if (IsRunning && HasNotBegun)
            Postpone();
    }

    public void EndTournament()
    {
        if (!IsRunning)
            return;
        phase = Phase.Over;
        result = Result.Unknown;
        OnTimeOver();
        Listeners.Call(OnRunningChanged, false);
        // FinishList goes on from here.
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

        var isAmongWinners = OwnRank <= Standings.LastPrize && OwnRank != rankWithoutPrize;
        if (!isAmongWinners)
        {
            result = Result.Lost;
            TellResult(hasWon: false);
            return;
        }

        var isPrizeStored = prizeRank == OwnRank && Settings.Has(PrizeKey);
        if (isPrizeStored)
        {
            // The last list has brought the same rank, and SetPrize has told the result.
            result = Result.Won;
            return;
        }

        result = Result.PrizeAsked;
        prizeRank = OwnRank;
        Settings.Delete(PrizeKey);
        AskForPrize(OwnRank);
    }

    public void SetPrize(string? rewards)
    {
        if (rewards is not null)
            Settings.SetText(PrizeKey, rewards);
        if (!IsOver)
            return;

        if (rewards is not null)
        {
            result = Result.Won;
            TellResult(hasWon: true);
        }
        else
        {
            // The player hears what those behind the winners hear.
            rankWithoutPrize = prizeRank;
            DecideResult();
        }
    }

    // ---- Forgetting the tournament ----

    private void ForgetResult() => (result, prizeRank, rankWithoutPrize) = (Result.Unknown, 0, 0);

    public void ResetTournament()
    {
        Stored.Clear();
        Settings.Delete(PrizeKey);
        place = SlotPlace.None;
        OwnScore = 0;
        players = new SlotPlayers(RankWithoutPlace);
        answerDue = 0;
        EndClock.MoveEnd(TimeSpan.Zero);
        phase = Phase.None;
        ShouldShowStartScreen = false;
        ForgetResult();
        Listeners.Call(OnRunningChanged, false);
        OnReset();
    }

    // ---- What each kind may do besides ----

    /// <summary>The time is over. The last places are still to come.</summary>
    protected virtual void OnTimeOver() { }

    /// <summary>The last places are known.</summary>
    protected virtual void OnRanked(int rank, int score) { }

    /// <summary>It is known whether the player has won a prize: the map tells it.</summary>
    protected abstract void TellResult(bool hasWon);

    protected virtual void OnReset() { }
}
