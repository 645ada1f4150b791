using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The second half of a synchronisation: fetches the player's levels from the cloud. <see cref="LevelComparison"/> then
/// compares them with those on this device.
/// </summary>
internal static class LevelDownload
{
    /// <summary>
    /// Fetches all of the player's levels, and has them compared. Other rows of theirs may have been merged into this
    /// one: their levels are brought along before that, row by row. After each row this is called again.
    /// </summary>
    internal static void Sync()
    {
        if (CloudAccess.DeferUntilSessionOpens(Sync) || !Internet.IsReachable)
            return;
        if (KnownRows.Current.ToInherit is [var endedRow, ..])
            EndedRowTransfer.TransferFrom(endedRow, done: Sync);
        else
            CompareOwnLevels(failed: _ => EndLoginWait());
    }

    /// <summary>Fetches the levels of the player's own row, and has them compared.</summary>
    /// <param name="failed">Called instead if they don't come; hears why.</param>
    internal static void CompareOwnLevels(Action<Outcome> failed)
    {
        var player = UserProfile.PlayerId;
        LevelPages.Fetch(
            player,
            levels =>
            {
                if (player == UserProfile.PlayerId)
                    LevelComparison.Compare(levels);
            },
            failed
        );
    }

    /// <summary>
    /// A request has failed. Somebody who has just logged in waits for their levels behind a sign: it goes, and they
    /// may play without them. <see cref="CatchUp"/> begins the synchronisation anew.
    /// </summary>
    internal static void EndLoginWait() => CurrentLogin.EndWaitForProgress();
}
