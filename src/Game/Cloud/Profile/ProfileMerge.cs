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
        // When a player returns to a device that a guest has used, the guest's files are put into the archive.
        var isOtherGuests = ArchiveFolders.Players.Any(one => one.PlayerId == otherRow);
        ProfileExchange.Send("join profiles", fullReport, Merge, TakeAnswer);

        async Task<AccountAnswer?> Merge(ITables tables)
        {
            var isThere = await new AccountFinder(tables).Find(otherRow).ConfigureAwait(false) is not null;
            return isThere
                ? await new AccountMerge(tables).Merge(fullReport, otherRow, isOtherGuests).ConfigureAwait(false)
                : await new SocialAccountSync(tables).SyncAll(fullReport).ConfigureAwait(false);
        }

        void TakeAnswer(Answer<AccountAnswer?> answer)
        {
            if (answer.IsDone && !IsStillToMerge(otherRow, answer.Value))
                KnownRows.RemoveRowToMerge(otherRow);
            answered(answer);
        }
    }

    /// <summary>
    /// The player's own row had ended, and a third row is its heir. They have that one now, and nothing was merged yet.
    /// </summary>
    private static bool IsStillToMerge(string otherRow, AccountAnswer? account) =>
        account is { FormerRow: not null } && account.Id != otherRow;
}
