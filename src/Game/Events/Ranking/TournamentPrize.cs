using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows with the prize for a player's place in a ranked tournament. It is the player's once it has been claimed.</summary>
public abstract class TournamentPrize : OpeningBox, INavigationController
{
    private const float LongestAnswer = 10, Look = 0.25f;

    /// <summary>Boxes of wood, silver and gold; the first place wins gold.</summary>
    public SceneObject? Giftbox_1, Giftbox_2, Giftbox_3;

    public SceneObject? btn_claim, Loading;
    public TextView? text_powerCount, text_Content;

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

    bool INavigationController.OnBackButton() => CloseButton.ActiveSelf;

    protected override void OnEnable()
    {
        tournament = Tournament;
        btnGreat = btn_claim;
        if (btn_claim != null) btn_claim.SetActive(false);
        Analytics.Instance.LogScreenName(ScreenName);
        Write(text_powerCount, PointsText, tournament?.TournamentTotalScore ?? 0);
        Write(text_Content, "txt_rewardForWinnerStar1", Rank);
        var box = Rank switch { 1 => Giftbox_3, 2 => Giftbox_2, _ => Giftbox_1 };
        foreach (var one in (SceneObject?[])[Giftbox_1, Giftbox_2, Giftbox_3])
            if (one != null) one.SetActive(one == box);
        StartRoutine(OpenOnceKnown(box, Rank));
    }

    private static void Write(TextView? text, string id, int number)
    {
        if (text != null) text.setFormattedTextWithID(id, new TextFormation("###", number.ToString(CultureInfo.InvariantCulture)));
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
        isClaimed = status != DataBaseManager.RequestStatus.Exception;
        if (isClaimed) OnClose();
        else ShowConnectionMessage();
    }

    private static void ShowConnectionMessage() => StackManager.instance.ShowMessage("txt_error", PlayerFiles.Current.HasFailed ? "msg_savingStopped" : "msg_internet", false);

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
