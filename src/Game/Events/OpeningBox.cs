using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of windows in which a box shakes, opens, and lets its rewards fly out into their row.</summary>
public abstract class OpeningBox : Component
{
    private const float FirstPause = 0.6f, ShakeTime = 1.9f, FlightTime = 0.9f, NextFlight = 0.1f;

    public RewardStrip? Rewards;
    public ShareOffer? ShareOffer;

    /// <summary>Comes when the last reward has landed: whoever presses it has seen them all.</summary>
    public SceneObject? GreatButton;

    public string BoxVibrateSound = "giftShake", BoxOpenSound = "giftOpen";

    private List<SceneObject> icons = [];

    /// <summary>
    /// What lies in a box is the player's already, but the header does not count it yet: it would give away what comes. Whoever
    /// pays for a shut box says so before, and again when it has been seen.
    /// </summary>
    public static bool AreRewardsHidden
    {
        get;
        internal set
        {
            if (field == value) return;
            field = value;
            if (value) return;
            UserProfile.ShowCoinBalance();
            UserProfile.RestartInfiniteLifeTimer();
            if (LifeController.Instance != null) LifeController.Instance.NotifyLifeCount();
        }
    }

    protected override void OnDisable() => AreRewardsHidden = false;

    /// <param name="box">Has the parts "closed" and "open".</param>
    /// <param name="levelGift">1 wood, 2 silver, 3 gold.</param>
    protected void Open(SceneObject? box, IEnumerable<RewardItem> rewards, int levelGift)
    {
        icons = Rewards == null ? [] : Rewards.Show(rewards);
        foreach (var icon in icons) icon.LocalScale = Vector3.Zero;
        if (ShareOffer != null) ShareOffer.Prepare(ShareCard);
        if (box != null) StartRoutine(LetRewardsOut(box, levelGift));
    }

    protected abstract (string Title, string Message, string Picture) ShareCard();

    /// <summary>The player may tell others of what was in the box.</summary>
    protected virtual bool CanBeShared => true;

    protected virtual void OnAllOut()
    {
    }

    protected virtual void OnAllLanded()
    {
        AreRewardsHidden = false;
        if (GreatButton != null) GreatButton.FadeIn(0.2f);
        if (ShareOffer != null) ShareOffer.Show(CanBeShared);
    }

    private IEnumerator<Wait> LetRewardsOut(SceneObject box, int levelGift)
    {
        yield return Wait.Seconds(FirstPause);
        Object.PlaySound(BoxVibrateSound);
        Tween.RestartAll(box, "Shake");
        yield return Wait.Seconds(ShakeTime);
        box.ShowPart("closed", false);
        box.ShowPart("open", true);
        Object.PlaySound(BoxOpenSound);
        Tween.RestartAll(box, "Open");
        foreach (var icon in icons.OrderBy(_ => Chance.Range(0f, 1f)).ToArray())
        {
            if (icon == null) continue;
            var flying = icon.Copy(Rewards!.Object.Parent);
            flying.LocalScale = new Vector3(0.35f);
            var flight = flying.Add<BoxRewardFlight>();
            (flight.Size, flight.Icon) = (Rewards.Size, icon);
            flight.StartAnimation(box.Position, icon.Position, flying, FlightTime, levelGift);
            yield return Wait.Seconds(NextFlight);
        }

        OnAllOut();
        yield return Wait.Seconds(FlightTime - NextFlight);
        OnAllLanded();
    }

    public void OnClaimPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose));

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>
/// A reward on its way out of a box: up in a wide arc, growing, to its place in the row. There its icon takes over, which
/// stays in the row however the window turns. It goes with the window.
/// </summary>
public sealed class BoxRewardFlight() : CurvedFlight(1, default, (2.5f, 2.5f))
{
    private const int Gold = 3;

    /// <summary>At most, once it has landed.</summary>
    public float Size = 1;

    public SceneObject? Icon;

    private float landedSize;

    public void StartAnimation(Vector3 start, Vector3 end, SceneObject flying, float time, int box)
    {
        TimeToTravel = time;
        landedSize = Math.Min(Size, box == Gold ? 0.8f : 1);
        flying.DoScale(landedSize, time).SetEase(Ease.Linear);
        var group = flying.GetOrAdd<GroupAlpha>();
        group.Alpha = 0;
        group.DoFade(1, time / 2).SetEase(Ease.Linear);
        StartAnimation(start, end);
    }

    protected override void OnProgress(float share)
    {
        if (Icon != null) To = Icon.Position;
    }

    protected override IEnumerator<Wait> Arrive()
    {
        Object.Position = To;
        ParticleSpawner.SpawnBefore(Object, "count increase gift event", 1.5f);
        if (Icon == null) yield break;
        Icon.LocalScale = new Vector3(landedSize);
        Destroy(Object);
    }

    protected override void OnDisable() => Destroy(Object);
}
