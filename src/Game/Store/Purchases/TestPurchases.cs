using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets developers try what a purchase brings: while this is on, it goes through at once, and the store is not asked.
/// The developer panel switches it.
/// </summary>
internal static class TestPurchases
{
    internal static bool AreEnabled { get; private set; }

    internal static void Toggle() => AreEnabled = !AreEnabled;

    /// <summary>Stands in for the number that the store would give to the order.</summary>
    internal static string MakeOrderNumber() =>
        $"{ShortPlayerId.Shorten(UserProfile.PlayerId)}-{Random.Shared.Next(200000, 500000)}";
}
