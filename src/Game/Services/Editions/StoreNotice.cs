namespace Pelloria.Game;

/// <summary>A notice that appears while the game is closed.</summary>
public sealed class StoreNotice
{
    public string Title = "";

    public string Text = "";

    /// <summary>The game gets it back if the player taps the notice.</summary>
    public string Data = "";

    /// <summary>One of the pictures that come with the edition that shows notices.</summary>
    public string Picture = "";

    /// <summary>When the notice appears.</summary>
    public DateTime Time;
}
