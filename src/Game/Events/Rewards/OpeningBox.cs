using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of windows in which a box shakes, opens, and lets its rewards fly out into a row. Most windows pay the rewards
/// before that, so that nothing is lost if the game is closed meanwhile. The prize of a <see cref="TournamentPrize"/>
/// has to be claimed afterwards.
/// </summary>
public abstract class OpeningBox : Component
{
    /// <summary>
    /// Seconds. The clips "Shake" in GiftBox.tpl and Chest.tpl have to end within <see cref="ShakeTime"/>.
    /// </summary>
    private const float FirstPause = 0.6f,
        ShakeTime = 1.9f,
        FlightTime = 0.9f,
        NextFlight = 0.1f,
        ButtonTime = 0.2f;

    public RewardStrip? Rewards;
    public ShareOffer? ShareOffer;

    /// <summary>
    /// The button below the opened box, such as "Great!". It appears when the last reward has landed, so whoever
    /// presses it has seen them all. The template names it; windows with several buttons choose one before that.
    /// </summary>
    public SceneObject? GreatButton;

    public string BoxVibrateSound = "giftShake",
        BoxOpenSound = "giftOpen";

    private List<SceneObject> icons = [];

    // ---- The box opens ----

    /// <param name="box">Has the parts "closed" and "open".</param>
    protected void Open(SceneObject? box, IEnumerable<RewardItem> rewards)
    {
        icons = Rewards == null ? [] : Rewards.Show(rewards);
        foreach (var icon in icons)
            icon.LocalScale = Vector3.Zero;
        if (ShareOffer != null)
            ShareOffer.Prepare(CreateShareCard);
        if (box != null)
            StartRoutine(ReleaseRewards(box));
    }

    private IEnumerator<Wait> ReleaseRewards(SceneObject box)
    {
        yield return Wait.Seconds(FirstPause);
        Object.PlaySound(BoxVibrateSound);
        Tween.RestartAll(box, "Shake");
        yield return Wait.Seconds(ShakeTime);
        box.ShowPart("closed", false);
        box.ShowPart("open", true);
        Object.PlaySound(BoxOpenSound);
        Tween.RestartAll(box, "Open");

        var inAnyOrder = icons.OrderBy(_ => Chance.Range(0f, 1f)).ToArray();
        foreach (var icon in inAnyOrder)
        {
            if (icon == null)
                continue;
            FlyOut(box, icon);
            yield return Wait.Seconds(NextFlight);
        }

        OnAllReleased();
        yield return Wait.Seconds(FlightTime - NextFlight);
        OnAllLanded();
    }

    /// <summary>A small copy of the reward's icon leaves the box, and grows on its way.</summary>
    private void FlyOut(SceneObject box, SceneObject icon)
    {
        const float firstScale = 0.35f;
        var flying = icon.Copy(Rewards!.Object.Parent);
        flying.LocalScale = new Vector3(firstScale);
        var landedScale = Math.Min(Rewards.Size, LargestRewardScale);
        flying.Add<BoxRewardFlight>().StartAnimation(box.Position, icon, FlightTime, landedScale);
    }

    /// <summary>
    /// The largest size in which a reward lands in the row. Boxes that hold many rewards have a smaller one, so that
    /// all find room.
    /// </summary>
    protected virtual float LargestRewardScale => 1;

    /// <summary>The last reward has left the box.</summary>
    protected virtual void OnAllReleased() { }

    /// <summary>The last reward has reached its place in the row.</summary>
    protected virtual void OnAllLanded()
    {
        HiddenRewards.Show();
        if (GreatButton != null)
            GreatButton.FadeIn(ButtonTime);
        if (ShareOffer != null)
            ShareOffer.Show(CanBeShared);
    }

    // ---- Telling others of it, in windows with a ShareOffer ----

    /// <summary>The player may tell others of what was in the box.</summary>
    protected virtual bool CanBeShared => true;

    protected virtual SharedNews CreateShareCard() => new("", "", "");

    /// <summary>
    /// One of the pictures of won levels, for <see cref="CreateShareCard"/>. The second is that of
    /// <see cref="BannerShare"/>.
    /// </summary>
    protected static string PickBanner() => $"level_completed_banner_{Chance.Pick<int>([1, 3, 4])}.jpg";

    // ---- Closing the window ----

    public void OnClaimPressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>If the window closes before the last reward has landed, the header shows the new numbers now.</summary>
    protected override void OnDisable() => HiddenRewards.Show();
}
