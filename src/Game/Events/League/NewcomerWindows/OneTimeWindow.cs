using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Remembers whether the player has seen a window that opens by itself only once.</summary>
/// <param name="key">The setting: 1 while the window is to come, 2 once it has been seen.</param>
internal sealed class OneTimeWindow(string key)
{
    private const int Due = 1,
        Seen = 2;

    /// <summary>The window has been announced, and has not opened yet.</summary>
    public bool IsDue => Settings.GetInt(key) == Due;

    public bool IsSeen => Settings.GetInt(key) == Seen;

    /// <summary>Not even announced.</summary>
    public bool IsNew => !Settings.Has(key);

    public void Announce() => Settings.SetInt(key, Due);

    public void MarkSeen() => Settings.SetInt(key, Seen);
}
