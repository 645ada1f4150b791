using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Merges another row of the player with their own, as a part of a synchronisation: they may have played under two ids
/// before they logged in.
/// </summary>
internal static class ProfileMerge
{
    /// <param name="otherRow">The id of the other row.</param>
    /// <param name="report">Of this device, to the player's own row.</param>
    /// <param name="answered">Hears what the player's row says then.</param>
    internal static void Begin(string otherRow, DeviceReport report, Action<Answer<AccountAnswer?>> answered)
    {
        var fullReport = report with
        {
            NewRow = ErasureRequest.IsDue ? null : ProfileValues.FirstRow(),
            Updates = ProfileValues.CollectUpdates(),
        };
        // If its files lie in the archive, the other row is that of a guest who has made room for this player.
        var isOtherGuests = ArchiveOwners.All.Any(one => one.PlayerId == otherRow);
        ProfileExchange.Synchronise("join profiles", fullReport, Merge, TakeAnswer);

        async Task<AccountAnswer?> Merge(ITables tables)
        {
            var isThere = await new AccountFinder(tables).Find(otherRow).ConfigureAwait(false) is not null;
            if (isThere)
                return await new AccountMerge(tables).Merge(fullReport, otherRow, isOtherGuests).ConfigureAwait(false);
            // Without the other row this is a synchronisation like any other.
            return await new SocialAccountSync(tables).SyncAndMergeOne(fullReport).ConfigureAwait(false);
        }

        void TakeAnswer(Answer<AccountAnswer?> answer)
        {
            if (answer.IsDone && !IsStillToMerge(otherRow, answer.Value))
                OwnRows.RemoveToMerge(otherRow);
            answered(answer);
        }
    }

    /// <summary>
    /// If the player's own row had ended, the request has only brought them its heir. Then the other row waits for the
    /// next synchronisation, unless it is that heir.
    /// </summary>
    private static bool IsStillToMerge(string otherRow, AccountAnswer? account) =>
        account is { FormerRow: not null } && account.Id != otherRow;
}
