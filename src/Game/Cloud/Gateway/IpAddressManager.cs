using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Whether the cloud's user is known, and the clock of events.</summary>
public sealed class IpAddressManager : Singleton<IpAddressManager>
{
    public enum GameUser
    {
        NotDefined = 0,
        Local = 1,
        Live = 2,
    }

    /// <summary>The ends of events go by the trusted clock.</summary>
    public bool isLocalTimeUsed = true;

    /// <summary>Test switch: the cloud's log is written, and the live buckets are used.</summary>
    public bool blockLoggingData;

    /// <summary>Requests wait until this is known.</summary>
    public GameUser currentUser;

    /// <summary>Written into the player's row; nothing ever fills it.</summary>
    public string IpAddress = "";

    /// <summary>The gateway is to begin anew.</summary>
    public static event Action? OnIpAddreddFetched;

    public static IpAddressManager instance => Instance;

    /// <summary>The device's clock. Which events run, and dates in the cloud's rows, go by it.</summary>
    public static DateTime GetCurrentServerTime() => Clock.Utc;

    internal static void TellFetched() => Listeners.Call(OnIpAddreddFetched);

    protected override void OnEnable()
    {
        blockLoggingData = false;
        StartRoutine(CheckForLocalUser(null));
    }

    /// <summary>Settles the state at once and tells it a frame later.</summary>
    public IEnumerator<Wait> CheckForLocalUser(Action<GameUser>? callback)
    {
        blockLoggingData = false;
        currentUser = GameUser.Live;
        yield return Wait.Frame;
        callback?.Invoke(currentUser);
    }
}
