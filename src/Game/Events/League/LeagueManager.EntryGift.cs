using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Whether the player is owed the gift for getting into a tournament. <see cref="LeagueEntryRewards"/> pays it.
/// </summary>
public sealed partial class LeagueManager
{
    /// <summary>Settings key: 1 while the player is owed the gift, 2 once they have it.</summary>
    public const string EntryRewardKey = "League_EntryRewardGiven";

    private const int Owed = 1,
        Paid = 2;

    internal static bool OwesEntryGift => Settings.GetInt(EntryRewardKey) == Owed;

    private static bool IsEntryGiftPaid => Settings.GetInt(EntryRewardKey) == Paid;

    private static void OweEntryGift() => Settings.SetInt(EntryRewardKey, Owed);

    internal static void NoteEntryGiftPaid() => Settings.SetInt(EntryRewardKey, Paid);
}
