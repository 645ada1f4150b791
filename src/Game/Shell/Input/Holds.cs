using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Why something has to wait. Whoever makes others wait gives a reason and gets back what takes just this one away; in a routine
/// <c>using var hold = board.Busy.For("boosts")</c> ends with it, however it ends.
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
        Since = Clock.Now;
        return hold;
    }

    public bool Has(string reason) => held.Exists(hold => hold.Reason == reason);

    public bool AnyBut(string reason) => held.Exists(hold => hold.Reason != reason);

    /// <summary>For the safety net of the input: taking a forgotten hold back later does no harm.</summary>
    internal void TakeAllBack() => held.Clear();

    /// <summary>The reasons, oldest first.</summary>
    public override string ToString() => string.Join(", ", held.Select(hold => hold.Reason));

    private sealed class Hold(Holds holds, string reason) : IDisposable
    {
        internal string Reason => reason;

        public void Dispose() => holds.held.Remove(this);
    }
}
