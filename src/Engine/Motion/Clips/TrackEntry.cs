namespace Pelloria.Engine;

/// <summary>One animation on the track of a character.</summary>
public sealed class TrackEntry
{
    internal TrackEntry(string name, MotionClip clip, bool loop) => (Name, Clip, Loop) = (name, clip, loop);

    public string Name { get; }

    public bool Loop { get; }

    /// <summary>What follows when the present loop ends, also after one that would go on for ever.</summary>
    public TrackEntry? Next { get; internal set; }

    /// <summary>How far it has played, in its own seconds, all loops together.</summary>
    public float TrackTime { get; internal set; }

    internal MotionClip Clip { get; }
}
