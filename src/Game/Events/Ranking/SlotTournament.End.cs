using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of a ranked tournament: the final places, the prize, and forgetting it.</summary>
public abstract partial class SlotTournament<T>
{
    private const string NotedClaimKey = "TournamentClaim";

    /// <summary>The place that the stored prize belongs to, and one that has none though it is among the first.</summary>
    private int prizeRank, rankWithoutPrize;

    /// <summary>The map knows how the tournament has ended, or nothing more will come.</summary>
    private bool isResultKnown;

    /// <summary>Whether it runs, where the player stands or how it has ended, only the cloud can tell.</summary>
    internal bool AwaitsCloud => TournamentId != 0 && !(isTournamentStarted ? HasList : isResultKnown);

    public bool IsLongOver => DateText.Read(Settings.GetText(Key(EndKey))).AddDays(1) < Clock.Utc;

    public IReadOnlyList<RewardDetails> Prizes => PrizesOf(Settings.GetText(PrizeKey));

    // ---- What the kinds do differently ----

    /// <summary>The setting that holds the prize of the player's place.</summary>
    protected abstract string PrizeKey { get; }

    /// <summary><see cref="SetPrize"/> hears the answer.</summary>
    public abstract void AskForPrize(int rank);

    /// <summary>Tells the map: the end without a prize, or the prize.</summary>
    protected abstract void TellResult(bool hasWon);

    /// <summary>The final places are known.</summary>
    protected virtual void OnRanked(int rank, int score)
    {
    }

    /// <summary>The player has taken the prize, or seen that there is none.</summary>
    protected virtual void OnSettled()
    {
    }

    protected virtual void OnReset()
    {
    }

    // ---- The end ----

    /// <summary>Its time goes on. When the clock has been set back to before the beginning, the place waits for its time.</summary>
    internal void OnTimeLeft(TimeSpan left)
    {
        if (left <= TimeSpan.Zero) CallAfterTimerStop();
        else if (isTournamentStarted && HasNotBegun) PutAside();
    }

    public void CallAfterTimerStop()
    {
        if (!isTournamentStarted) return;
        (isTournamentStarted, isTournamentCompleted, isResultKnown) = (false, true, false);
        OnTimeOver();
        Listeners.Call(OnTournamentDataFetched, false);
        GetUsersList();
    }

    protected virtual void OnTimeOver()
    {
    }

    /// <summary>The list is sorted. After the end it decides.</summary>
    public void AfterUsersListFetched()
    {
        if (!isTournamentCompleted)
        {
            SetuserOwnRank();
            return;
        }

        var players = lstTournamentPlayersDetails;
        UserRank = players.Count < 2 ? 1 : Standings.OfPlayer(players) is > 0 and var rank ? rank : players.Count + 1;
        doShowStartScreen = false;
        OnRanked(UserRank, players.Count < 2 ? 0 : TournamentTotalScore);
        hasWon = UserRank <= Standings.LastPrize && UserRank != rankWithoutPrize;
        isResultKnown = doShowCloseScreen || (prizeRank == UserRank && Settings.Has(PrizeKey));
        if (doShowCloseScreen) TellResult(false);
        else if (!isResultKnown)
        {
            prizeRank = UserRank;
            Settings.Delete(PrizeKey);
            AskForPrize(UserRank);
        }
    }

    /// <summary>The prize is known.</summary>
    public void CallTournamentCompletePopup()
    {
        if (!isTournamentCompleted) return;
        hasWon = true;
        TellResult(true);
    }

    public void SetPrize(string? rewards)
    {
        isResultKnown = true;
        if (rewards is not null)
        {
            Settings.SetText(PrizeKey, rewards);
            CallTournamentCompletePopup();
        }
        else if (isTournamentCompleted)
        {
            rankWithoutPrize = prizeRank;
            AfterUsersListFetched();
        }
    }

    // ---- The prize ----

    public void CallClaim(Action<DataBaseManager.RequestStatus>? callback)
    {
        var id = TournamentId;
        if (id == 0 || !Settings.Has(PrizeKey))
        {
            callback?.Invoke(DataBaseManager.RequestStatus.Exception);
            return;
        }

        // If the game is closed before the answer, the next start finds in the cloud whether this has become the player's.
        Settings.SetText(Key(NotedClaimKey), string.Create(CultureInfo.InvariantCulture, $"{UserProfile.uniqueId} {id} {Settings.GetText(PrizeKey)}"));
        SendClaim(status =>
        {
            if (status == DataBaseManager.RequestStatus.Success) PayNoted(id);
            else if (status == DataBaseManager.RequestStatus.TakenElsewhere && ForgetClaim(id) && TournamentId == id) Forget();
            callback?.Invoke(status);
        });
    }

    /// <summary>The prize that whoever plays has asked for. Their row may have ended since.</summary>
    private string? NotedClaim(int id) =>
        Settings.GetText(Key(NotedClaimKey)).Split(' ', 3) is [var player, var tournament, var prize] && tournament.TryParseInt(0) == id && KnownRows.Current.Has(player) ? prize : null;

    /// <summary>Pays once, however many answers come.</summary>
    private bool PayNoted(int id)
    {
        if (NotedClaim(id) is not { } prize) return false;
        Settings.Delete(Key(NotedClaimKey));
        RewardRow.Pay(PrizesOf(prize));
        OnSettled();
        if (TournamentId == id) ResetTournamentData();
        return true;
    }

    /// <summary>The cloud says that the prize is taken: by the last session, which could not pay it any more, or by another device.</summary>
    private void PayOrForget()
    {
        if (PayNoted(TournamentId)) OnPaidLate();
        else Forget();
    }

    private void Forget()
    {
        OnTakenElsewhere();
        ResetTournamentData();
    }

    /// <summary>Another device has been faster: what was asked for here must not be paid as well.</summary>
    /// <returns>Whether the player had asked for it here.</returns>
    private bool ForgetClaim(int id)
    {
        if (NotedClaim(id) is null) return false;
        Settings.Delete(Key(NotedClaimKey));
        return true;
    }

    /// <summary>Another device has given the prize, and told the news.</summary>
    protected virtual void OnTakenElsewhere()
    {
    }

    /// <summary>The window that would have led on to the news went with the last session.</summary>
    protected virtual void OnPaidLate()
    {
    }

    private static List<RewardDetails> PrizesOf(string text) => [.. RewardRow.Read(text).DistinctBy(one => one.Id)];

    public void SetClaimForOthers(Action<DataBaseManager.RequestStatus>? callback)
    {
        if (TournamentId == 0) return;
        SendClaim(status => callback?.Invoke(status));
        OnSettled();
        ResetTournamentData();
    }

    // ---- Forgetting it ----

    public void ResetTournamentData()
    {
        foreach (var key in (string[])[IdKey, SlotKey, ClaimStatusKey, ScoreKey]) Settings.SetInt(Key(key), 0);
        Settings.SetText(Key(StartKey), "");
        Settings.Delete(Key(EndKey), Key(UnsentKey), PrizeKey);
        TournamentId = TournamentSlotId = TournamentRewardClaimStatus = TournamentTotalScore = prizeRank = rankWithoutPrize = 0;
        TournamentStartTime = "";
        lstTournamentPlayersDetails = [];
        answerDue = Timer.TournamentRemainingTime = 0;
        isTournamentStarted = isTournamentCompleted = isResultKnown = HasList = doShowStartScreen = false;
        hasWon = null;
        UserRank = RankOutside;
        Listeners.Call(OnTournamentDataFetched, false);
        OnReset();
    }
}
