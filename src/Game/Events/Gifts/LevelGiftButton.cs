using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A box on the map. The map names it "KIND-LEVEL"; it goes when it has been opened, or with the event.</summary>
public sealed class LevelGiftButton : MapGift
{
    /// <summary>The time that is left, below the box; shown once it has landed.</summary>
    public SceneObject? Timer;

    private string LevelText => Object.Name[(Object.Name.IndexOf('-') + 1)..];

    protected override void OnEnable()
    {
        LevelGiftEventController.OnLevelGiftCollected += OnCollected;
        LevelGiftEventController.OnLevelGiftTimerStopped += Remove;
        if (LevelGiftEventClock.Instance.RemainingTime <= 0) Remove();
    }

    protected override void OnDisable()
    {
        LevelGiftEventController.OnLevelGiftCollected -= OnCollected;
        LevelGiftEventController.OnLevelGiftTimerStopped -= Remove;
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

    public override void OpenGiftScreen() => LevelGiftEventScreen.Open(LevelText);

    private void ShowTimer()
    {
        if (Timer != null) Timer.SetActive(true);
    }

    private void OnCollected(string level)
    {
        if (level == LevelText) Remove();
    }

    private void Remove() => Destroy(Object);
}

/// <summary>The box on the level of a theme. No clock runs for it.</summary>
public sealed class LevelGiftButtonTheme : MapGift
{
    public override void OpenGiftScreen() => ScreenStack.Instance.OpenScreen(nameof(LevelGiftEventScreenTheme));
}

/// <summary>What all boxes on the map do: fall, wait, and answer a tap.</summary>
public abstract class MapGift : Component
{
    private const float OpenDelay = 0.5f;

    [Names(NameOf.Sound)]
    public string LandingSound = "";

    /// <summary>It stands there and waits.</summary>
    public virtual void SetIdleAnimation() => PlayAnimation("Idle");

    /// <summary>It has fallen into its place.</summary>
    public virtual void OnFallDownComplete()
    {
        PlayAnimation("FallDown");
        Object.PlaySound(LandingSound);
    }

    public void OnGiftButtonClicked(Button clickedButton)
    {
        if (!WindowTaps.TryTap(clickedButton, OpenDelay)) return;
        PlayAnimation("Touch");
        CallLater(nameof(OpenGiftScreen), OpenDelay);
    }

    public abstract void OpenGiftScreen();

    /// <summary>Its picture has a prepared movement of that name.</summary>
    public void PlayAnimation(string clip)
    {
        if (Object.Find("Image") is { ActiveInTree: true } picture) Tween.RestartAll(picture, clip);
    }
}
