using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A box on the map. The map names it "KIND-LEVEL"; it goes when it has been opened, or with the event.</summary>
public sealed class LevelGiftButton : MapGift
{
    /// <summary>The time that is left, below the box; shown once it has landed.</summary>
    public SceneObject? timerObject;

    private string LevelText => Object.Name[(Object.Name.IndexOf('-') + 1)..];

    protected override void OnEnable()
    {
        LevelGiftEventController.OnLevelGiftCollected += OnCollected;
        LevelGiftEventController.OnLevelGiftTimerStopped += Remove;
        if (LevelGiftEventTimerController.Instance.RemainingTime <= 0) Remove();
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

    public override void OpenGiftSceen() => LevelGiftEventScreen.Open(LevelText);

    private void ShowTimer()
    {
        if (timerObject != null) timerObject.SetActive(true);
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
    public override void OpenGiftSceen() => StackManager.instance.SpawnUIScreen(nameof(LevelGiftEventScreenTheme));
}

/// <summary>What all boxes on the map do: fall, wait, and answer a tap.</summary>
public abstract class MapGift : Component
{
    private const float OpenDelay = 0.5f;

    [Names(NameOf.Sound)]
    public string landingSound = "";

    /// <summary>It stands there and waits.</summary>
    public virtual void SetIdleAnimation() => TriggerAnim("Idle");

    /// <summary>It has fallen into its place.</summary>
    public virtual void OnFallDownComplete()
    {
        TriggerAnim("FallDown");
        Object.audio_playOneShot(landingSound);
    }

    public void OnGiftButtonClicked(Button clickedButton)
    {
        if (!this.TryTap(clickedButton, GameUIController.ButtonTypes.None, OpenDelay)) return;
        TriggerAnim("Touch");
        CallLater(nameof(OpenGiftSceen), OpenDelay);
    }

    public abstract void OpenGiftSceen();

    /// <summary>Its picture has a prepared movement of that name.</summary>
    public void TriggerAnim(string Clip)
    {
        if (Object.Find("Image") is { ActiveInTree: true } picture) Tween.RestartAll(picture, Clip);
    }
}
