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
    internal bool AwaitsCloud => TournamentId != 0 && !(IsRunning ? HasList : isResultKnown);

    public bool IsLongOver => DateText.Read(Settings.GetText(Key(EndKey))).AddDays(1) < Clock.Utc;

    public IReadOnlyList<RewardItem> Prizes => PrizesOf(Settings.GetText(PrizeKey));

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
        if (left <= TimeSpan.Zero) EndTournament();
        else if (IsRunning && HasNotBegun) PutAside();
    }

    public void EndTournament()
    {
        if (!IsRunning) return;
        (IsRunning, IsOver, isResultKnown) = (false, true, false);
        OnTimeOver();
        Listeners.Call(OnRunningChanged, false);
        FetchPlayers();
    }

    protected virtual void OnTimeOver()
    {
    }

    /// <summary>The list is sorted. After the end it decides.</summary>
    public void OnListSorted()
    {
        if (!IsOver)
        {
            UpdateOwnRank();
            return;
        }

        var players = Players;
        OwnRank = players.Count < 2 ? 1 : Standings.OfPlayer(players) is > 0 and var rank ? rank : players.Count + 1;
        ShouldShowStartScreen = false;
        OnRanked(OwnRank, players.Count < 2 ? 0 : OwnScore);
        hasWon = OwnRank <= Standings.LastPrize && OwnRank != rankWithoutPrize;
        isResultKnown = ShouldShowCloseScreen || (prizeRank == OwnRank && Settings.Has(PrizeKey));
        if (ShouldShowCloseScreen) TellResult(false);
        else if (!isResultKnown)
        {
            prizeRank = OwnRank;
            Settings.Delete(PrizeKey);
            AskForPrize(OwnRank);
        }
    }

    /// <summary>The prize is known.</summary>
    public void TellPrize()
    {
        if (!IsOver) return;
        hasWon = true;
        TellResult(true);
    }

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
            rankWithoutPrize = prizeRank;
            OnListSorted();
        }
    }

    // ---- The prize ----

    public void ClaimPrize(Action<CloudGateway.RequestStatus>? callback)
    {
        var id = TournamentId;
        if (id == 0 || !Settings.Has(PrizeKey))
        {
            callback?.Invoke(CloudGateway.RequestStatus.Failure);
            return;
        }

        // If the game is closed before the answer, the next start finds in the cloud whether this has become the player's.
        Settings.SetText(Key(NotedClaimKey), string.Create(CultureInfo.InvariantCulture, $"{UserProfile.PlayerId} {id} {Settings.GetText(PrizeKey)}"));
        SendClaim(status =>
        {
            if (status == CloudGateway.RequestStatus.Success) PayNoted(id);
            else if (status == CloudGateway.RequestStatus.TakenElsewhere && ForgetClaim(id) && TournamentId == id) Forget();
            callback?.Invoke(status);
        });
    }

    /// <summary>The prize that whoever plays has asked for. Their row may have ended since.</summary>
    private string? NotedClaim(int id) =>
        Settings.GetText(Key(NotedClaimKey)).Split(' ', 3) is [var player, var tournament, var prize] && tournament.ToIntOrDefault(0) == id && KnownRows.Current.Has(player) ? prize : null;

    /// <summary>Pays once, however many answers come.</summary>
    private bool PayNoted(int id)
    {
        if (NotedClaim(id) is not { } prize) return false;
        Settings.Delete(Key(NotedClaimKey));
        RewardStrip.Pay(PrizesOf(prize));
        OnSettled();
        if (TournamentId == id) ResetTournament();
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
        ResetTournament();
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

    private static List<RewardItem> PrizesOf(string text) => [.. RewardStrip.Read(text).DistinctBy(one => one.Kind)];

    public void EndWithoutPrize(Action<CloudGateway.RequestStatus>? callback)
    {
        if (TournamentId == 0) return;
        SendClaim(status => callback?.Invoke(status));
        OnSettled();
        ResetTournament();
    }

    // ---- Forgetting it ----

    public void ResetTournament()
    {
        foreach (var key in (string[])[IdKey, SlotKey, ClaimStatusKey, ScoreKey]) Settings.SetInt(Key(key), 0);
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
