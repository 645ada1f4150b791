using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The gift for getting into a tournament of the leagues. It is paid as <see cref="LeagueEntryRewards"/> opens.
/// </summary>
internal static class LeagueEntryGift
{
    /// <summary>Settings key: 1 while the player is owed the gift, 2 once they have it.</summary>
    internal const string Key = "League_EntryRewardGiven";

    private const int Owed = 1,
        Given = 2;

    internal static readonly RewardItem Gift = new(GameRewardType.HammerPower, Amount: 1);

    internal static bool IsOwed => Settings.GetInt(Key) == Owed;

    internal static bool IsGiven => Settings.GetInt(Key) == Given;

    /// <summary>The player has had enough points for a tournament before, and was owed the gift then.</summary>
    internal static bool WasEverOwed => Settings.Has(Key);

    internal static void MarkOwed() => Settings.SetInt(Key, Owed);

    /// <summary>
    /// Pays the gift if the player is owed one. If their tournament is over by the time they get in, it calls this
    /// itself, and no window opens.
    /// </summary>
    internal static void Give()
    {
        if (!IsOwed)
            return;
        RewardGiver.Give([Gift]);
        Settings.SetInt(Key, Given);
    }
}
