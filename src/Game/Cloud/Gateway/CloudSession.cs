using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says whether the cloud may be asked yet: the game's controllers must be awake, as they take the answers. A request
/// that comes earlier is made a frame later: see <see cref="CloudAccess.DeferUntilSessionOpens"/>.
/// </summary>
public sealed class CloudSession : Singleton<CloudSession>
{
    public bool IsOpen { get; private set; }

    protected override void OnEnable() => IsOpen = true;

    /// <summary>Makes a request that came too early a frame from now, when the controllers are awake.</summary>
    internal IEnumerator<Wait> OpenFor(Action request)
    {
        IsOpen = true;
        yield return Wait.Frame;
        request();
    }
}
