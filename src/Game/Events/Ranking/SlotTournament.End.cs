using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a ranked tournament. When its time is over the list is fetched once more, for the last places; then the
/// cloud says what the player's place has won, and the map tells it.
/// </summary>
public abstract partial class SlotTournament<T>
{
    /// <summary>The place that the stored prize belongs to, or for which it was asked; 0 for none.</summary>
    private int prizeRank;

    /// <summary>A place for which the cloud has no prize, though it is among those that win one; 0 for none.</summary>
    private int rankWithoutPrize;

    /// <summary>The map knows how the tournament has ended, or no answer will change it any more.</summary>
    private bool isResultKnown;

    /// <summary>True: won a prize. False: none. Null while there is nothing that the map could tell.</summary>
    private bool? hasWon;

    public bool ShouldShowStartScreen { get; private set; }

    public bool ShouldShowRewardScreen => hasWon == true;

    public bool ShouldShowCloseScreen => hasWon == false;

    public bool IsLongOver => DateText.Read(Settings.GetText(Key(EndKey))).AddDays(1) < Clock.Utc;

    public void AnnounceStart() => ShouldShowStartScreen = true;

    public void NoteStartTold() => ShouldShowStartScreen = false;

    public void HoldResult() => hasWon = null;

    // ---- The time ----

    /// <summary>The tournament's clock calls this once a second.</summary>
    internal void OnTimeLeft(TimeSpan left)
    {
        if (left <= TimeSpan.Zero)
            EndTournament();
        else if (IsRunning && HasNotBegun)
            PutAside();
    }

    public void EndTournament()
    {
        if (!IsRunning)
            return;
        (IsRunning, IsOver, isResultKnown) = (false, true, false);
        OnTimeOver();
        Listeners.Call(OnRunningChanged, false);
        FetchPlayers();
    }

    // ---- The last places ----

    /// <summary>
    /// The whole list has come. While the tournament runs it only changes the player's place; after the end it decides.
    /// </summary>
    public void OnListSorted()
    {
        if (IsOver)
            DecideResult();
        else
            UpdateOwnRank();
    }

    private void DecideResult()
    {
        var isAlone = Players.Count < 2;
        OwnRank = FindLastRank(isAlone);
        ShouldShowStartScreen = false;
        OnRanked(OwnRank, isAlone ? 0 : OwnScore);
        hasWon = OwnRank <= Standings.LastPrize && OwnRank != rankWithoutPrize;
        var isPrizeStored = prizeRank == OwnRank && Settings.Has(PrizeKey);
        isResultKnown = ShouldShowCloseScreen || isPrizeStored;
        if (ShouldShowCloseScreen)
            TellResult(hasWon: false);
        else if (!isResultKnown)
        {
            prizeRank = OwnRank;
            Settings.Delete(PrizeKey);
            AskForPrize(OwnRank);
        }
    }

    /// <summary>A player whom the list does not have comes behind all others.</summary>
    private int FindLastRank(bool isAlone)
    {
        if (isAlone)
            return 1;
        var rank = Standings.OfPlayer(Players);
        return rank > 0 ? rank : Players.Count + 1;
    }

    // ---- What the place has won ----

    public void SetPrize(string? rewards)
    {
        isResultKnown = true;
        if (rewards is not null)
        {
            Settings.SetText(PrizeKey, rewards);
            TellPrize();
        }
        else if (IsOver)
        {
            // The player hears what those behind the winners hear.
            rankWithoutPrize = prizeRank;
            OnListSorted();
        }
    }

    public void TellPrize()
    {
        if (!IsOver)
            return;
        hasWon = true;
        TellResult(hasWon: true);
    }

    // ---- Forgetting the tournament ----

    public void ResetTournament()
    {
        foreach (var key in (string[])[IdKey, SlotKey, ClaimStatusKey, ScoreKey])
            Settings.SetInt(Key(key), 0);
        Settings.SetText(Key(StartKey), "");
        Settings.Delete(Key(EndKey), Key(UnsentKey), PrizeKey);
        TournamentId = SlotNumber = claimStatus = OwnScore = prizeRank = rankWithoutPrize = 0;
        TournamentStartTime = "";
        Players = [];
        ownBefore = null;
        answerDue = 0;
        EndClock.MoveEnd(TimeSpan.Zero);
        IsRunning = IsOver = isResultKnown = HasList = ShouldShowStartScreen = false;
        hasWon = null;
        OwnRank = RankOutside;
        Listeners.Call(OnRunningChanged, false);
        OnReset();
    }
}
