using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time until a turn of the wheel is free again. What is stored of it is its end.</summary>
public sealed class Spin_Timer : DeadlineTimer<Spin_Timer>
{
    public const string EndKey = "PaidSpinEndTime";

    /// <summary>What is left, once a second; nothing as soon as it is free.</summary>
    public static event Action<TimeSpan>? Ticked;

    /// <summary>Whether the next turn costs coins.</summary>
    public static bool IsPaid => Settings.Has(EndKey);

    /// <summary>Seconds.</summary>
    public double SpinTimer
    {
        get => Left;
        set => Left = value;
    }

    public void StartSpinTimer() => StartCountdown();

    /// <summary>After a free turn the next ones cost coins for a while.</summary>
    public void BeginPaidTime()
    {
        var time = TimeSpan.FromHours(FirebaseController.Instance.remoteConfig.spin_timer);
        Settings.SetText(EndKey, DateText.Write(Clock.TrustedUtc + time));
        SpinTimer = time.TotalSeconds;
        StartSpinTimer();
    }

    protected override void OnTick(TimeSpan left)
    {
        if (left <= TimeSpan.Zero) Settings.Delete(EndKey);
        Listeners.Call(Ticked, left);
    }
}

/// <summary>Writes that time into the text beside it.</summary>
public sealed class Spin_TimerText : Component
{
    private TextView? spinText;

    protected override void OnEnable()
    {
        spinText = Object.Get<TextView>();
        UpdateSpinTimerText(TimeSpan.FromSeconds(Spin_Timer.Instance.SpinTimer));
        Spin_Timer.Ticked += UpdateSpinTimerText;
    }

    protected override void OnDisable() => Spin_Timer.Ticked -= UpdateSpinTimerText;

    private void UpdateSpinTimerText(TimeSpan left)
    {
        if (spinText != null) spinText.setFormattedTextWithID("txtNextFreeSpin", new TextFormation("##:##:##", Countdown.Write(left)));
    }
}
