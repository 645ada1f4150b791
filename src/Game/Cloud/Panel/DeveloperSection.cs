namespace Pelloria.Game;

/// <summary>A line of the developer panel: a text, and what its button does.</summary>
public sealed record DeveloperLine(string Text, string Button = "", Action? Press = null);

/// <summary>
/// A section of the developer panel. Each subject has its own, in a file of its own; the panel finds them by itself.
/// What has to be asked for comes later: then the section calls <see cref="Changed"/>.
/// </summary>
public abstract class DeveloperSection
{
    public abstract string Title { get; }

    /// <summary>Chapters stand in this order.</summary>
    public virtual int Place => 100;

    private Action? onChange;

    /// <summary>The panel shows the lines anew.</summary>
    internal void OnChange(Action show) => onChange = show;

    protected void Changed() => onChange?.Invoke();

    /// <summary>Whether it can be shown: a section about the player needs one.</summary>
    public virtual bool IsReady => true;

    public abstract IEnumerable<DeveloperLine> Lines();

    /// <summary>It is opened, or was asked to look again.</summary>
    public virtual void Look()
    {
    }

    protected static DeveloperLine Switch(string text, bool isOn, Action turn) => new(text, isOn ? "on" : "off", turn);

    protected static IEnumerable<DeveloperLine> Openers(IEnumerable<string> windows) =>
        windows.Select(window => new DeveloperLine(window, "open", () => ScreenStack.Instance.OpenScreen(window)));
}
