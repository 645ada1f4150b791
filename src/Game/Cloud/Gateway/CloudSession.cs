using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which cloud this device speaks to. Requests that are made before that is clear wait for it: see
/// <see cref="CloudAccess.WaitsForSession"/>.
/// </summary>
public sealed class CloudSession : Singleton<CloudSession>
{
    public enum CloudKind
    {
        /// <summary>Only in the moment before this component is enabled.</summary>
        Unknown = 0,

        /// <summary>The cloud of testers. Only other editions of the game speak to it.</summary>
        Testers = 1,

        /// <summary>The cloud of all players, or the invented world on this machine in its place.</summary>
        Players = 2,
    }

    public CloudKind Kind { get; private set; }

    protected override void OnEnable() => StartRoutine(FindKind(null));

    /// <summary>Finds out the <see cref="Kind"/> at once, and tells it a frame later.</summary>
    internal IEnumerator<Wait> FindKind(Action? done)
    {
        Kind = CloudKind.Players;
        yield return Wait.Frame;
        done?.Invoke();
    }
}
