using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the time left of an event in a text: its own, unless it has been given one.</summary>
public abstract class EventTimer : Component
{
    public TextView? TimerText;

    protected abstract double SecondsLeft { get; }

    /// <summary>Adds <see cref="Show"/> to those who hear the time once a second, or takes it away.</summary>
    protected abstract void Listen(bool listens);

    protected override void OnEnable()
    {
        if (TimerText == null) TimerText = Object.Get<TextView>();
        Show(Countdown.Write(TimeSpan.FromSeconds(SecondsLeft)));
        Listen(true);
    }

    protected override void OnDisable() => Listen(false);

    protected void Show(string time)
    {
        if (TimerText != null) TimerText.Text = time;
    }
}
