using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the time left of an event in a text: its own, unless it has been given one.</summary>
public abstract class TimeText : Component
{
    public TextView? txtTimer;

    protected abstract double SecondsLeft { get; }

    /// <summary>Adds <see cref="Show"/> to those who hear the time once a second, or takes it away.</summary>
    protected abstract void Listen(bool listens);

    protected override void OnEnable()
    {
        if (txtTimer == null) txtTimer = Object.Get<TextView>();
        Show(Countdown.Write(TimeSpan.FromSeconds(SecondsLeft)));
        Listen(true);
    }

    protected override void OnDisable() => Listen(false);

    protected void Show(string time)
    {
        if (txtTimer != null) txtTimer.Text = time;
    }
}
