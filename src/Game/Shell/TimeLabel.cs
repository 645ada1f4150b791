using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the time that is left of something in a text: its own, unless it has been given one.</summary>
public abstract class TimeLabel : Component
{
    public TextView? TimerText;

    /// <summary>Seconds that are left; 0 or less: the time is over.</summary>
    protected abstract double SecondsLeft { get; }

    protected virtual string Format(TimeSpan left) => Countdown.Format(left);

    protected override void OnEnable()
    {
        if (TimerText == null)
            TimerText = Object.Get<TextView>();
        StartRoutine(Watch());
    }

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Countdown.Run(
                this,
                () => TimeSpan.FromSeconds(SecondsLeft),
                left =>
                {
                    if (TimerText != null)
                        TimerText.Text = Format(left);
                }
            );
            // The time may begin anew, as an event does that is followed by the next one.
            while (SecondsLeft <= 0)
                yield return Wait.Frame;
        }
    }
}
