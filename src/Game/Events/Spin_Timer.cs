using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time until a turn of the wheel is free again.</summary>
public sealed class Spin_Timer : Singleton<Spin_Timer>
{
    /// <summary>There is a wheel to turn.</summary>
    public bool IsWheelOffered;

    /// <summary>Seconds from the start of the countdown.</summary>
    public double SpinTimer;

    private Routine? countdown;

    /// <summary>What is left, once a second.</summary>
    public static event Action<TimeSpan>? Ticked;

    public void StartSpinTimer()
    {
        if (countdown is { IsRunning: true }) StopRoutine(countdown);
        var end = Clock.TrustedUtc.AddSeconds(SpinTimer);
        countdown = Countdown.Run(this, () => end - Clock.TrustedUtc, left => Listeners.Call(Ticked, left));
    }
}
