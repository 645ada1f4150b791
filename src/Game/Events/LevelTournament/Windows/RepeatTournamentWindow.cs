using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players who have won a tournament that its levels will return in a harder form, and offers to end the wait
/// with a clip. It closes when the wait is over.
/// </summary>
public sealed class RepeatTournamentWindow : Component
{
    public RewardStrip? Rewards;

    public SceneObject? OkButton,
        WatchVideoButton;

    private readonly AwaitedClip clip = new(AdMobController.AdPlacement.RepeatTournament);

    protected override void OnEnable()
    {
        clip.Listen(LevelTournamentRepeat.EndWaitByClip);
        if (Rewards != null)
            Rewards.Show(LevelTournamentManager.Instance.CurrentTournament.Rewards);
        OfferClip(AdMobController.Instance.IsClipAvailable());
    }

    protected override void OnDisable() => clip.StopListening();

    protected override void OnFrame()
    {
        if (RepeatTournamentClock.Instance.RemainingTime < 1)
            OnClose();
    }

    private void OfferClip(bool isOffered)
    {
        if (WatchVideoButton != null)
            WatchVideoButton.SetActive(isOffered);
        if (OkButton != null)
            OkButton.SetActive(!isOffered);
    }

    public void OnWatchVideoPressed(Button button) => this.Tap(button, nameof(WatchVideo));

    public void WatchVideo()
    {
        if (!Internet.IsReachable)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
            return;
        }

        OfferClip(false);
        clip.Play();
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
