namespace Pelloria.Game;

/// <summary>Counts down to the end of a ranked tournament.</summary>
public interface ISlotClock
{
    /// <summary>Once a second: the time that is left, in writing.</summary>
    event Action<string>? Ticked;

    /// <summary>Seconds until the end; 0 once it is over.</summary>
    double RemainingTime { get; }

    /// <summary>
    /// Changes only the end. A countdown that is running continues to the new end; if there is none, none begins.
    /// </summary>
    void MoveEnd(TimeSpan left);

    /// <summary>Begins to count down to the end that <see cref="MoveEnd"/> has set.</summary>
    void StartCountdown();
}
