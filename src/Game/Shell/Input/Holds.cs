using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the reasons for which something has to wait, such as the board for the player. <see cref="For"/> adds a
/// reason, and disposing what it returns removes just that one. <c>using var hold = board.Busy.For("boosts")</c> does
/// so when the routine ends, however it ends.
/// </summary>
public sealed class Holds
{
    private readonly List<Hold> held = [];

    public bool Any => held.Count > 0;

    /// <summary>Game time at which somebody last began to hold it.</summary>
    public float Since { get; private set; }

    public IDisposable For(string reason)
    {
        var hold = new Hold(this, reason);
        held.Add(hold);
        Since = Clock.GameTime;
        return hold;
    }

    public bool Has(string reason) => held.Exists(hold => hold.Reason == reason);

    public bool AnyExcept(string reason) => held.Exists(hold => hold.Reason != reason);

    /// <summary>
    /// Takes back what others hold, when they have forgotten it or what they waited for is gone. If they still take it
    /// back later, that does no harm.
    /// </summary>
    internal void ReleaseAll() => held.Clear();

    /// <summary>The reasons, oldest first.</summary>
    public override string ToString() => string.Join(", ", held.Select(hold => hold.Reason));

    private sealed class Hold(Holds holds, string reason) : IDisposable
    {
        internal string Reason => reason;

        public void Dispose() => holds.held.Remove(this);
    }
}
