using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts down to the end of the time in which wins earn the three gift boxes. It runs on when all have been opened,
/// until the game is closed.
/// </summary>
public sealed class LevelGiftEventClock : DeadlineClock<LevelGiftEventClock>
{
    /// <summary>Tells the time left, such as "25:13:07", once a second.</summary>
    public static event Action<string>? Ticked;

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Format(left));
        if (left > TimeSpan.Zero)
            return;
        Clear();
        LevelGiftEventController.Instance.HandleTimeOver();
    }
}

/// <summary>A text that shows how long the gift boxes still stand on the road.</summary>
public sealed class LevelGiftEventTimer : EventTimer
{
    protected override double SecondsLeft => LevelGiftEventClock.Instance.RemainingTime;

    protected override void Listen() => LevelGiftEventClock.Ticked += Show;

    protected override void StopListening() => LevelGiftEventClock.Ticked -= Show;
}
