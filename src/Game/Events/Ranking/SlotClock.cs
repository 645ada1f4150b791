using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the clocks of ranked tournaments. Like their rows they go by the device's clock.</summary>
public abstract class SlotClock<T> : DeadlineClock<T>, ISlotClock where T : Component, new()
{
    public static event Action<string>? OnTicked;

    event Action<string>? ISlotClock.Ticked
    {
        add => OnTicked += value;
        remove => OnTicked -= value;
    }

    protected override DateTime Now => Clock.Utc;

    public void StartTimer() => StartCountdown();

    public void StopTimer() => StopCountdown();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(OnTicked, Countdown.Write(left));
        OnTimeLeft(left);
    }

    protected abstract void OnTimeLeft(TimeSpan left);
}

/// <summary>Base of texts that count such a tournament down.</summary>
public abstract class SlotTimer : Component
{
    private const string KeepsItsText = "img-entry";

    /// <summary>Its own text if none is set.</summary>
    public TextView? TimerText;

    private ISlotClock? followed;

    protected abstract ISlotClock? EndClock { get; }

    protected override void OnEnable()
    {
        if (TimerText == null) TimerText = Object.Get<TextView>();
        followed = EndClock;
        if (followed is null) return;
        followed.Ticked += Show;
        var left = followed.RemainingTime;
        if (left > 0 || Object.Name != KeepsItsText) Show(Countdown.Write(TimeSpan.FromSeconds(left)));
    }

    protected override void OnDisable()
    {
        if (followed is not null) followed.Ticked -= Show;
        followed = null;
    }

    private void Show(string left)
    {
        if (TimerText != null) TimerText.Text = followed!.RemainingTime > 0 ? left : LocaleManager.Instance.GetText("txtfinished");
    }
}
