using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says whether the cloud may be asked yet: from the moment when this wakes up with the game's other controllers. A
/// request that comes just before that opens the session, too, and is made a frame later. Requests see to that by
/// <see cref="CloudAccess.DeferUntilSessionOpens"/>.
/// </summary>
public sealed class CloudSession : Singleton<CloudSession>
{
    public bool IsOpen { get; private set; }

    protected override void OnEnable() => IsOpen = true;

    /// <summary>Makes a request that came too early, a frame from now.</summary>
    internal IEnumerator<Wait> OpenFor(Action request)
    {
        IsOpen = true;
        yield return Wait.Frame;
        request();
    }
}
