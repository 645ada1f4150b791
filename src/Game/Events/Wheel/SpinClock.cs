using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts down to the next free turn of the wheel. After a free turn all others cost coins for some hours, as many as
/// the remote settings say.
/// </summary>
public sealed class SpinClock : DeadlineClock<SpinClock>
{
    /// <summary>Settings key: when the next turn is free again; missing while it is.</summary>
    private const string EndKey = "PaidSpinEndTime";

    /// <summary>Once a second: the time that is left; zero as soon as a turn is free.</summary>
    public static event Action<TimeSpan>? Ticked;

    /// <summary>Whether the next turn costs coins.</summary>
    public static bool IsPaid => Settings.Has(EndKey);

    private static TimeSpan PaidTime => TimeSpan.FromHours(FirebaseController.Instance.Config.HoursBetweenFreeSpins);

    /// <summary>The free turn has been used.</summary>
    public void StartPaidTime()
    {
        Settings.SetText(EndKey, DateText.Write(Clock.TrustedUtcNow + PaidTime));
        StartTimer(PaidTime);
    }

    /// <summary>Goes by the stored end. Called whenever the offer to play on shows the wheel's button.</summary>
    public void Resume()
    {
        // A stored text that is no date counts as long past.
        var left = DateText.Read(Settings.GetText(EndKey)) - Clock.TrustedUtcNow;
        if (left <= TimeSpan.Zero || PaidTime <= TimeSpan.Zero)
        {
            Settings.Delete(EndKey);
            return;
        }

        if (left > PaidTime)
        {
            // The end was stored by a clock that was wrong, or the makers have shortened the time since.
            StartPaidTime();
            return;
        }

        StartTimer(left);
    }

    protected override void OnTick(TimeSpan left)
    {
        if (left <= TimeSpan.Zero)
            Settings.Delete(EndKey);
        Listeners.Call(Ticked, left);
    }
}

/// <summary>Shows the time until the next free turn of the wheel, in the text beside this component.</summary>
public sealed class SpinTimer : Component
{
    private TextView? text;

    protected override void OnEnable()
    {
        text = Object.Get<TextView>();
        Show(TimeSpan.FromSeconds(SpinClock.Instance.RemainingTime));
        SpinClock.Ticked += Show;
    }

    protected override void OnDisable() => SpinClock.Ticked -= Show;

    private void Show(TimeSpan left)
    {
        if (text != null)
            text.SetFormattedTextById("txtNextFreeSpin", new TextPlaceholder("##:##:##", Countdown.Format(left)));
    }
}
