using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says whether the cloud may be asked yet. It wakes up with the other controllers, once the player has agreed to the
/// terms. Requests ask by <see cref="CloudAccess.WaitsForSession"/>.
/// </summary>
public sealed class CloudSession : Singleton<CloudSession>
{
    public bool IsOpen { get; private set; }

    protected override void OnEnable() => IsOpen = true;

    /// <summary>Opens the session for a request that came too early, and makes the request a frame later.</summary>
    internal IEnumerator<Wait> OpenFor(Action request)
    {
        IsOpen = true;
        yield return Wait.Frame;
        request();
    }
}
