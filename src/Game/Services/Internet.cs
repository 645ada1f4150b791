using System.Net.NetworkInformation;

namespace Pelloria.Game;

/// <summary>Whether a network can be reached. Screens ask in every frame, so the answer is kept for some seconds.</summary>
public static class Internet
{
    private const long KeptMilliseconds = 5000;

    private static bool reachable;
    private static long askedAt = long.MinValue;

    public static bool IsReachable
    {
        get
        {
            if (askedAt != long.MinValue && Environment.TickCount64 - askedAt < KeptMilliseconds) return reachable;
            askedAt = Environment.TickCount64;
            return reachable = NetworkInterface.GetIsNetworkAvailable();
        }
    }
}
