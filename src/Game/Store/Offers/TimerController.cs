namespace Pelloria.Game;

/// <summary>The time until the personal offer, then the time it is sold.</summary>
public sealed class TimerController : DeadlineTimer<TimerController>
{
    /// <summary>Seconds.</summary>
    public double OfferRemainingTime
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    public void StartTimer() => StartCountdown();

    public void StopTimer() => StopCountdown();

    protected override void OnTick(TimeSpan left)
    {
        if (left <= TimeSpan.Zero) DataBaseManager.instance.ResetOfferData();
    }
}

/// <summary>Shows it.</summary>
public sealed class OfferTimer : TimeLabel
{
    protected override double Left => TimerController.Instance.OfferRemainingTime;
}
