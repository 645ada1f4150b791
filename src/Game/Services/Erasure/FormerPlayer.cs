namespace Pelloria.Game;

/// <summary>
/// Somebody who has played on this device before and has left their files here, but wants their data erased.
/// </summary>
/// <param name="Rows">Their rows in the cloud.</param>
/// <param name="Deadline">When they are to be erased.</param>
/// <param name="SocialId">Their id in the friends' network.</param>
internal sealed record FormerPlayer(KnownRows Rows, DateTime Deadline, string SocialId)
{
    /// <summary>All whose files are still here, and who have asked for the erasure.</summary>
    internal static List<FormerPlayer> FindAll()
    {
        List<FormerPlayer> players = [];
        foreach (var settings in ArchiveOwners.AllSettings)
            if (ErasureRequest.DeadlineIn(settings) is { } deadline)
                players.Add(new FormerPlayer(KnownRows.FromSettings(settings), deadline, SocialAccount.IdIn(settings)));
        return players;
    }

    /// <summary>Erases what they have left, if their deadline is over, and the makers' list says so, too.</summary>
    internal void EraseIfDue()
    {
        if (Deadline > ServerClock.Instance.Now)
            return;
        ErasureList.FetchDeadline(Rows.PlayerId, Deadline, answer =>
        {
            // Without an answer, or if the player is on the list no more, there is no deadline.
            var isDue = answer.Value is { } listed && listed <= ServerClock.Instance.Now;
            if (isDue)
                WorldErasure.Start(Rows.PlayerId, SocialId, eraseFiles: () => PlayerArchive.DeleteFilesNow(Rows));
        });
    }
}
