using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows with the prize for a player's place in a ranked tournament. It is the player's once it has been claimed.</summary>
public abstract class TournamentPrize : OpeningBox, IBackKeyHandler
{
    private const float LongestAnswer = 10, Look = 0.25f;

    /// <summary>Boxes of wood, silver and gold; the first place wins gold.</summary>
    public SceneObject? WoodBox, SilverBox, GoldBox;

    public SceneObject? ClaimButton, Loading;
    public TextView? ScoreText, ContentText;

    /// <summary>Its own tournament; by the time of the answer none may run.</summary>
    private ISlotTournament? tournament;

    private bool isClaimed;

    protected abstract ISlotTournament? Tournament { get; }

    protected abstract int Rank { get; }

    /// <summary>Id of the text for the player's points.</summary>
    protected abstract string PointsText { get; }

    /// <summary>For reports.</summary>
    protected abstract string ScreenName { get; }

    /// <summary>Whether it is known what the place wins.</summary>
    protected virtual bool IsKnown(ISlotTournament tournament) => tournament.Prizes.Count > 0;

    /// <summary>
    /// Leaves the prize for later. While the box opens it would be the only button: it comes with the one that claims, or alone where
    /// nothing can be claimed yet.
    /// </summary>
    private SceneObject CloseButton => Object.Require("Window/btn-close");

    bool IBackKeyHandler.OnBackButton() => CloseButton.ActiveSelf;

    protected override void OnEnable()
    {
        tournament = Tournament;
        GreatButton = ClaimButton;
        if (ClaimButton != null) ClaimButton.SetActive(false);
        Analytics.Instance.LogScreen(ScreenName);
        Write(ScoreText, PointsText, tournament?.OwnScore ?? 0);
        Write(ContentText, "txt_rewardForWinnerStar1", Rank);
        var box = Rank switch { 1 => GoldBox, 2 => SilverBox, _ => WoodBox };
        foreach (var one in (SceneObject?[])[WoodBox, SilverBox, GoldBox])
            if (one != null) one.SetActive(one == box);
        StartRoutine(OpenOnceKnown(box, Rank));
    }

    private static void Write(TextView? text, string id, int number)
    {
        if (text != null) text.SetFormattedTextById(id, new TextPlaceholder("###", number.ToString(CultureInfo.InvariantCulture)));
    }

    private IEnumerator<Wait> OpenOnceKnown(SceneObject? box, int rank)
    {
        if (tournament is null) yield break;
        if (!IsKnown(tournament)) StartLoading();
        while (!IsKnown(tournament)) yield return Wait.Seconds(Look);
        FinishLoading();
        CloseButton.SetActive(false);
        Open(box, tournament.Prizes, rank == 1 ? 3 : rank == 2 ? 2 : 1);
    }

    protected override void OnAllLanded()
    {
        base.OnAllLanded();
        CloseButton.SetActive(true);
    }

    // ---- Taking it ----

    public void OnClaimButtonPressed(Button button) => this.Tap(button, nameof(OnClaim));

    public void OnClaim()
    {
        if (isClaimed || tournament is null) return;
        if (!Internet.IsReachable)
        {
            ShowConnectionMessage();
            return;
        }

        StartLoading();
        tournament.ClaimPrize(OnAnswer);
    }

    private void OnAnswer(CloudGateway.RequestStatus status)
    {
        if (this == null || isClaimed) return;
        FinishLoading();
        isClaimed = status != CloudGateway.RequestStatus.Failure;
        if (isClaimed) OnClose();
        else ShowConnectionMessage();
    }

    private static void ShowConnectionMessage() => ScreenStack.Instance.ShowMessage("txt_error", PlayerFiles.Current.HasFailed ? "msg_savingStopped" : "msg_internet", false);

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

    /// <summary>What has not been claimed is offered again on the next return to the map.</summary>
    public void OnCloseButtonPressed(Button button) => OnClosePressed(button);

    protected override (string Title, string Message, string Picture) ShareCard() => ("", "", "");
}
