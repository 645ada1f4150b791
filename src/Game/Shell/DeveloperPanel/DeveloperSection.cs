namespace Pelloria.Game;

/// <summary>A line of the developer panel: a text, and what its button does.</summary>
public sealed record DeveloperLine(string Text, string Button = "", Action? Press = null);

/// <summary>
/// A tab of the developer panel. Each subject has its own, in a file of its own, and the panel finds them by itself. A
/// section that asks the cloud for something shows what it has, and calls <see cref="NotifyChanged"/> when the answer
/// has come.
/// </summary>
public abstract class DeveloperSection
{
    public abstract string Title { get; }

    /// <summary>The tabs stand in this order, the lowest first.</summary>
    public virtual int SortOrder => 100;

    /// <summary>The panel shows the lines anew, if this section is open.</summary>
    internal Action? Changed { private get; set; }

    protected void NotifyChanged() => Changed?.Invoke();

    /// <summary>Whether it can be shown: a section about the player needs one.</summary>
    public virtual bool IsReady => true;

    public abstract IEnumerable<DeveloperLine> Lines();

    /// <summary>
    /// Asks for what the lines need. Called when the section is opened, after each tap, and every other second.
    /// </summary>
    public virtual void Refresh() { }

    /// <summary>A line whose button turns something on and off.</summary>
    protected static DeveloperLine ToggleLine(string text, bool isOn, Action turn) =>
        new(text, isOn ? "on" : "off", turn);

    /// <summary>A line for each of these windows, with a button that opens it.</summary>
    protected static IEnumerable<DeveloperLine> Openers(IEnumerable<string> windows) =>
        windows.Select(window => new DeveloperLine(window, "open", () => ScreenStack.Instance.OpenScreen(window)));
}
