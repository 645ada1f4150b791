using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time until a turn of the wheel is free again. What is stored of it is its end.</summary>
public sealed class SpinClock : DeadlineClock<SpinClock>
{
    private const string EndKey = "PaidSpinEndTime";

    /// <summary>What is left, once a second; nothing as soon as it is free.</summary>
    public static event Action<TimeSpan>? Ticked;

    /// <summary>Whether the next turn costs coins.</summary>
    public static bool IsPaid => Settings.Has(EndKey);

    private static TimeSpan PaidTime => TimeSpan.FromHours(FirebaseController.Instance.Config.spin_timer);

    /// <summary>After a free turn the next ones cost coins for a while.</summary>
    public void BeginPaidTime()
    {
        Settings.SetText(EndKey, DateText.Write(Clock.TrustedUtc + PaidTime));
        StartTimer(PaidTime);
    }

    /// <summary>Goes on with what is stored. A clock that was wrong may have stored too much; a text that is no date counts as long past.</summary>
    public void Resume()
    {
        var left = DateText.Read(Settings.GetText(EndKey)) - Clock.TrustedUtc;
        if (left <= TimeSpan.Zero || PaidTime <= TimeSpan.Zero)
        {
            Settings.Delete(EndKey);
            return;
        }

        if (left > PaidTime)
        {
            BeginPaidTime();
            return;
        }

        StartTimer(left);
    }

    protected override void OnTick(TimeSpan left)
    {
        if (left <= TimeSpan.Zero) Settings.Delete(EndKey);
        Listeners.Call(Ticked, left);
    }
}

/// <summary>Writes that time into the text beside it.</summary>
public sealed class SpinTimer : Component
{
    private TextView? spinText;

    protected override void OnEnable()
    {
        spinText = Object.Get<TextView>();
        UpdateSpinTimerText(TimeSpan.FromSeconds(SpinClock.Instance.RemainingTime));
        SpinClock.Ticked += UpdateSpinTimerText;
    }

    protected override void OnDisable() => SpinClock.Ticked -= UpdateSpinTimerText;

    private void UpdateSpinTimerText(TimeSpan left)
    {
        if (spinText != null) spinText.SetFormattedTextById("txtNextFreeSpin", new TextPlaceholder("##:##:##", Countdown.Write(left)));
    }
}
