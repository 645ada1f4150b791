using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows with the prize for the player's place in a ranked tournament. A box opens and shows it; it is
/// the player's once they have claimed it, which takes a connection. Left unclaimed, it is offered again: in the
/// leagues on the next return to the map, for ghosts after the next start of the game.
/// </summary>
public abstract class TournamentPrize : OpeningBox, ICloseHandler
{
    /// <summary>Seconds between two looks whether the cloud has named the prize.</summary>
    private const float CheckInterval = 0.25f;

    /// <summary>One of these is shown: gold for the first place, silver for the second, wood for all others.</summary>
    public SceneObject? WoodBox,
        SilverBox,
        GoldBox;

    public SceneObject? ClaimButton;

    /// <summary>The sign that the window waits for an answer.</summary>
    public SceneObject? Loading;

    public TextView? ScoreText,
        ContentText;

    /// <summary>The tournament that this window was opened for. By the time of the answer none may run.</summary>
    private ISlotTournament? openedFor;

    private bool isClaimed;

    // ---- What each window says of itself ----

    protected abstract ISlotTournament? Tournament { get; }

    protected abstract int Rank { get; }

    /// <summary>Id of the text for the player's points.</summary>
    protected abstract string PointsText { get; }

    /// <summary>What reports call the window.</summary>
    protected abstract string ReportedName { get; }

    /// <summary>Whether it is known what the place wins.</summary>
    protected virtual bool IsPrizeKnown(ISlotTournament tournament) => tournament.Prizes.Count > 0;

    /// <summary>False while the prize can only be looked at.</summary>
    protected virtual bool CanBeClaimed => true;

    // ---- The box opens ----

    protected override void OnEnable()
    {
        openedFor = Tournament;
        ClaimButton.SetShown(false);
        Analytics.Instance.LogScreen(ReportedName);
        Write(ScoreText, PointsText, openedFor?.PlayerScore ?? 0);
        Write(ContentText, "txt_rewardForWinnerStar1", Rank);
        StartRoutine(OpenOnceKnown(ShowBox()));
    }

    private static void Write(TextView? text, string id, int number)
    {
        if (text != null)
            text.SetFormattedTextById(id, number);
    }

    /// <returns>The box that is shown.</returns>
    private SceneObject? ShowBox()
    {
        var kind = Rank switch
        {
            1 => GiftBoxType.Gold,
            2 => GiftBoxType.Silver,
            _ => GiftBoxType.Wood,
        };
        var boxes = new GiftBoxPictures(WoodBox, SilverBox, GoldBox);
        boxes.ShowOnly(kind);
        return boxes.Of(kind);
    }

    /// <summary>Until the cloud has named the prize, the player can wait or close the window.</summary>
    private IEnumerator<Wait> OpenOnceKnown(SceneObject? box)
    {
        if (openedFor is null)
            yield break;
        if (!IsPrizeKnown(openedFor))
            StartLoading();
        while (!IsPrizeKnown(openedFor))
            yield return Wait.Seconds(CheckInterval);
        FinishLoading();
        // No button is shown until the last reward has landed.
        CloseButton.SetActive(false);
        GreatButton = CanBeClaimed ? ClaimButton : null;
        Open(box, openedFor.Prizes);
    }

    /// <summary>What comes out of the box of gold is shown smaller.</summary>
    protected override float LargestRewardScale => GoldBox != null && GoldBox.ActiveSelf ? 0.8f : 1;

    // ---- The buttons: to claim the prize, and to leave it for later ----

    private SceneObject CloseButton => Object.Require("Window/btn-close");

    protected override void OnAllLanded()
    {
        // Shows GreatButton.
        base.OnAllLanded();
        CloseButton.SetActive(true);
    }

    bool ICloseHandler.OnCloseRequested() => CloseButton.ActiveSelf;

    // ---- Claiming the prize ----

    public void OnClaimButtonPressed(Button button) => this.Tap(button, nameof(OnClaim));

    public void OnClaim()
    {
        if (isClaimed || openedFor is null)
            return;
        if (!Internet.IsReachable)
        {
            ShowConnectionMessage();
            return;
        }

        StartLoading();
        openedFor.ClaimPrize(OnAnswer);
    }

    private void OnAnswer(RequestStatus status)
    {
        if (this == null || isClaimed)
            return;
        FinishLoading();
        // Also if another device has been faster: there is nothing left to claim.
        isClaimed = status != RequestStatus.Failure;
        if (isClaimed)
            OnClose();
        else
            ShowConnectionMessage();
    }

    private static void ShowConnectionMessage()
    {
        if (PlayerFiles.Current.HasFailed)
            SaveMonitor.Instance.ShowFailure();
        else
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
    }

    private void StartLoading()
    {
        if (Loading != null)
            Loading.GetOrAdd<LoadingSign>().Show();
    }

    private void FinishLoading()
    {
        if (Loading != null)
            Loading.GetOrAdd<LoadingSign>().Hide();
    }
}
