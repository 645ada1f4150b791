using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time that timed features count by, and the state of the cloud user.</summary>
public sealed class IpAddressManager : Singleton<IpAddressManager>
{
    /// <summary>The device's clock is used, not the server's.</summary>
    public bool isLocalTimeUsed = true;

    /// <summary>Test switch: nothing is reported.</summary>
    public bool blockLoggingData;

    public static IpAddressManager instance => Instance;

    public static DateTime GetCurrentServerTime() => Clock.Utc;
}
