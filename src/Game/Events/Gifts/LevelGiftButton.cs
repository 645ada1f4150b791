using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A gift box on the road. It goes when it has been opened, or with the event.
/// </summary>
public sealed class LevelGiftButton : MapGift
{
    /// <summary>The time that is left, below the box; shown once it has landed.</summary>
    public SceneObject? Timer;

    /// <summary>The level whose win earns the box. <see cref="GiftBoxSpawner"/> sets it.</summary>
    internal int Level { get; set; }

    /// <summary>The box stands on the level behind the one that earns it.</summary>
    internal bool StandsOn(int level) => level == Level + 1;

    protected override void OnEnable()
    {
        LevelGiftEventController.BoxOpened += OnBoxOpened;
        LevelGiftEventController.TimeOver += Remove;
        if (LevelGiftEventClock.Instance.RemainingTime <= 0)
            Remove();
    }

    protected override void OnDisable()
    {
        LevelGiftEventController.BoxOpened -= OnBoxOpened;
        LevelGiftEventController.TimeOver -= Remove;
    }

    public override void SetIdleAnimation()
    {
        base.SetIdleAnimation();
        ShowTimer();
    }

    public override void OnFallDownComplete()
    {
        base.OnFallDownComplete();
        ShowTimer();
    }

    public override void OpenGiftScreen() => LevelGiftEventScreen.Open(Level);

    private void ShowTimer()
    {
        if (Timer != null)
            Timer.SetActive(true);
    }

    private void OnBoxOpened(int level)
    {
        if (level == Level)
            Remove();
    }

    private void Remove() => Destroy(Object);
}
