using System.Net.NetworkInformation;

namespace Pelloria.Game;

/// <summary>
/// Asks the machine whether it has a network. Screens want to know that in every frame, and the machine takes too long
/// to answer: so one answer counts for a few seconds.
/// </summary>
internal sealed class NetworkCheck
{
    /// <summary>Seconds for which an answer counts.</summary>
    private const double Interval = 5;

    private bool isAvailable;
    private double checkedAt = double.NegativeInfinity;

    /// <param name="now">Seconds, by any clock that does not go back.</param>
    internal bool IsAvailable(double now)
    {
        if (now - checkedAt >= Interval)
        {
            checkedAt = now;
            isAvailable = NetworkInterface.GetIsNetworkAvailable();
        }

        return isAvailable;
    }
}
