namespace Pelloria.Game;

/// <summary>
/// Brings along what a player has reached in another row of theirs, once that has ended in favour of their own. The
/// coins have come with <see cref="AccountSync"/> by then.
/// </summary>
internal static class EndedRowProgress
{
    /// <summary>
    /// Brings places in tournaments, purchases and levels along from a row that has ended in favour of the player's.
    /// </summary>
    internal static void BringAlong(string ended, Action done)
    {
        var player = UserProfile.PlayerId;
        Online.Ask(
            "bring places along",
            services => PlaceMove.MoveAll(services.Tables, ended, player),
            answer =>
            {
                if (player != UserProfile.PlayerId)
                    return;
                if (answer.IsDone)
                    LevelDownload.Fetch(ended, InheritLevels);
                else
                    CloudWait.Instance.End(CloudWait.Login);
            }
        );

        void InheritLevels(List<LevelRecord> levels)
        {
            if (player != UserProfile.PlayerId)
                return;
            PurchaseUpload.MoveAll(ended, player);
            var firstOpenBefore = LandTreasures.FirstOpenLand;
            // They count as this device's own results from here on: the comparison that follows sends them to the row.
            var merge = new LevelMerge(LevelRecords.Road, lastUnlocked: 0, UserProfile.TotalLevels);
            WorkInFrames.Run(LevelComparison.Merge(merge, levels), () =>
            {
                LandTreasures.MarkPaidElsewhere(firstOpenBefore);
                KnownRows.NoteInherited(ended);
                done();
            });
        }
    }
}
