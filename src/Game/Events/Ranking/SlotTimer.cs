using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the timers of ranked tournaments. Like their rows they go by the device's clock.</summary>
public abstract class SlotTimer<T> : DeadlineTimer<T>, ISlotTimer where T : Component, new()
{
    public static event Action<string>? OnTournamentTimerUpdateEvent;

    event Action<string>? ISlotTimer.Ticked
    {
        add => OnTournamentTimerUpdateEvent += value;
        remove => OnTournamentTimerUpdateEvent -= value;
    }

    public double TournamentRemainingTime
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    protected override DateTime Now => Clock.Utc;

    public void StartTimer() => StartCountdown();

    public void StopTimer() => StopCountdown();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(OnTournamentTimerUpdateEvent, Countdown.Write(left));
        OnTimeLeft(left);
    }

    protected abstract void OnTimeLeft(TimeSpan left);
}

/// <summary>Base of texts that count such a tournament down.</summary>
public abstract class SlotTimerText : Component
{
    private const string KeepsItsText = "img-entry";

    /// <summary>Its own text if none is set.</summary>
    public TextView? txtTimer;

    private ISlotTimer? followed;

    protected abstract ISlotTimer? Timer { get; }

    protected override void OnEnable()
    {
        if (txtTimer == null) txtTimer = Object.Get<TextView>();
        followed = Timer;
        if (followed is null) return;
        followed.Ticked += Show;
        var left = followed.TournamentRemainingTime;
        if (left > 0 || Object.Name != KeepsItsText) Show(Countdown.Write(TimeSpan.FromSeconds(left)));
    }

    protected override void OnDisable()
    {
        if (followed is not null) followed.Ticked -= Show;
        followed = null;
    }

    private void Show(string left)
    {
        if (txtTimer != null) txtTimer.Text = followed!.TournamentRemainingTime > 0 ? left : LocaleManager.instance.GetTextFromID("txtfinished");
    }
}
