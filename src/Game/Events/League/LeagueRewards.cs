using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player has got into a tournament: a hammer to begin with. It is theirs as the window opens.</summary>
public sealed class League_EntryRewards : OpeningBox, IWindow
{
    private static readonly RewardDetails Hammer = new(GameRewardType.HammerPower, 1, 0);

    /// <summary>Has the parts "closed" and "open".</summary>
    public SceneObject? Gift_Box;

    protected override void OnEnable()
    {
        var (league, kind) = (LeagueManager.Instance, LeagueManager.CurrentTournament);
        if (Settings.GetInt(LeagueManager.EntryRewardKey) == 1) RewardRow.Pay([Hammer]);
        Settings.SetInt(LeagueManager.EntryRewardKey, 2);
        Settings.SetInt(LeagueManager.SeenKey, 1);
        league.doShowLeaderboardScreen = true;
        if (LeagueManager.Running is { } tournament) tournament.doShowStartScreen = true;
        if (EpisodeScreen.instance != null) EpisodeScreen.instance.ShowRunningLeague();
        Analytics.Instance.LogScreenName(kind == LeaderBoardTournaments.Blast ? "blast_tournament_entryrewards" : "star_tournament_entryrewards");
        Open(Gift_Box, [Hammer], 1);
    }

    public void OnOkButtonPressed(Button button) => OnClaimPressed(button);

    /// <summary>Then the tournament begins.</summary>
    void IWindow.OnClosed()
    {
        if (EpisodeScreenManager.instance != null && LeagueManager.Running is { isTournamentStarted: true }) EpisodeScreenManager.instance.ShowLeaderbaordTournament_StartScreen();
    }

    protected override (string Title, string Message, string Picture) ShareCard() => ("", "", "");
}

/// <summary>What the player's place in a tournament has won. Once it is taken, the news about the league follows.</summary>
public sealed class League_WinnerRewards : OpeningBox, IWindow
{
    private const float LongestAnswer = 10, Look = 0.25f;

    /// <summary>Boxes of wood, silver and gold; the first place wins gold.</summary>
    public SceneObject? Giftbox_1, Giftbox_2, Giftbox_3;

    public SceneObject? btn_claim, Loading;
    public TextView? text_powerCount, text_Content;

    /// <summary>Its own tournament; by the time of the answer none may run.</summary>
    private ISlotTournament? tournament;

    private bool isClaimed;

    protected override void OnEnable()
    {
        var league = LeagueManager.Instance;
        league.DoShowedLeagueWinnerPopup = true;
        TournamentController.Instance.isRewardpopupViewed = league.doShowLeaderboardScreen = league.doShowLeaderboardScreenAfterLevel = false;
        tournament = LeagueManager.Running;
        if (btn_claim != null) btn_claim.SetActive(false);
        var isStar = LeagueManager.CurrentTournament == LeaderBoardTournaments.Star;
        Analytics.Instance.LogScreenName(isStar ? "star_tournament_rewards" : "blast_tournament_rewards");
        var rank = Math.Max(Settings.GetInt(LeagueManager.RankKey, 1), 1);
        Write(text_powerCount, isStar ? "txt_rewardForWinnerStar" : "txt_rewardForWinnerPower", tournament?.TournamentTotalScore ?? 0);
        Write(text_Content, "txt_rewardForWinnerStar1", rank);
        var box = rank switch { 1 => Giftbox_3, 2 => Giftbox_2, _ => Giftbox_1 };
        foreach (var one in (SceneObject?[])[Giftbox_1, Giftbox_2, Giftbox_3])
            if (one != null) one.SetActive(one == box);
        StartRoutine(OpenOnceKnown(box, rank));
    }

    private static void Write(TextView? text, string id, int number)
    {
        if (text != null) text.setFormattedTextWithID(id, new TextFormation("###", number.ToString(CultureInfo.InvariantCulture)));
    }

    private IEnumerator<Wait> OpenOnceKnown(SceneObject? box, int rank)
    {
        if (tournament is null) yield break;
        if (tournament.Prizes.Count == 0) StartLoading();
        while (tournament.Prizes.Count == 0) yield return Wait.Seconds(Look);
        FinishLoading();
        Open(box, tournament.Prizes, rank == 1 ? 3 : rank == 2 ? 2 : 1);
    }

    protected override void OnAllOut()
    {
        if (btn_claim != null) btn_claim.SetActive(true);
    }

    // ---- Taking it ----

    public void OnClaimButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.green_button_type_2, nameof(OnClaim));

    public void OnClaim()
    {
        if (isClaimed || tournament is null) return;
        if (!Internet.IsReachable)
        {
            ShowConnectionMessage();
            return;
        }

        StartLoading();
        tournament.CallClaim(OnAnswer);
    }

    private void OnAnswer(DataBaseManager.RequestStatus status)
    {
        if (this == null || isClaimed) return;
        FinishLoading();
        isClaimed = status == DataBaseManager.RequestStatus.Success;
        if (isClaimed) OnClose();
        else ShowConnectionMessage();
    }

    private static void ShowConnectionMessage() => StackManager.instance.ShowMessage("txt_error", "msg_internet", false);

    public void StartLoading()
    {
        if (Loading != null) Loading.SetActive(true);
        CallLater(nameof(FinishLoading), LongestAnswer);
    }

    public void FinishLoading()
    {
        CancelCalls(nameof(FinishLoading));
        if (Loading != null) Loading.SetActive(false);
    }

    public void OnCloseButtonPressed(Button button) => OnClosePressed(button);

    /// <summary>What has not been claimed is offered again on the next return to the map.</summary>
    protected override void OnDisable()
    {
        LeagueManager.Instance.DoShowedLeagueWinnerPopup = false;
        if (Settings.GetInt(LeagueManager.ClaimedKey) == 1) LeagueManager.Instance.DisplayLeagueStatusChangeScreen();
    }

    protected override (string Title, string Message, string Picture) ShareCard() => ("", "", "");
}
