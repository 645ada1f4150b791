using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the texts that show how long an event still runs.</summary>
public abstract class EventTimer : Component
{
    /// <summary>Without one, the text of the same object shows the time.</summary>
    public TextView? TimerText;

    protected abstract double SecondsLeft { get; }

    /// <summary>Adds <see cref="Show"/> to those who hear the time once a second, or takes it away.</summary>
    protected abstract void Listen(bool listens);

    protected override void OnEnable()
    {
        if (TimerText == null)
            TimerText = Object.Get<TextView>();
        Show(Countdown.Write(TimeSpan.FromSeconds(SecondsLeft)));
        Listen(listens: true);
    }

    protected override void OnDisable() => Listen(listens: false);

    protected void Show(string time)
    {
        if (TimerText != null)
            TimerText.Text = time;
    }
}
