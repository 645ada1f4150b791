using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the texts that count down to a deadline of an event, such as its end.</summary>
public abstract class EventTimer : Component
{
    /// <summary>Without one, the text of the same object shows the time.</summary>
    public TextView? TimerText;

    protected abstract double SecondsLeft { get; }

    /// <summary>From now on <see cref="Show"/> is called once a second, with the event's time.</summary>
    protected abstract void Listen();

    protected abstract void StopListening();

    protected override void OnEnable()
    {
        if (TimerText == null)
            TimerText = Object.Get<TextView>();
        Show(Countdown.Format(TimeSpan.FromSeconds(SecondsLeft)));
        Listen();
    }

    protected override void OnDisable() => StopListening();

    protected void Show(string time)
    {
        if (TimerText != null)
            TimerText.Text = time;
    }
}
