namespace Pelloria.Game;

/// <summary>
/// Brings along what a player has reached under another row of theirs, after that row has ended and theirs is its heir:
/// places in tournaments, purchases and levels. The coins are there already, by <see cref="AccountSync"/>.
/// </summary>
internal static class EndedRowProgress
{
    /// <param name="ended">The id of the row that has ended.</param>
    /// <param name="done">Called when all is here; not if a request has failed, or somebody else plays by then.</param>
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
                    // Somebody who has just logged in waits behind a sign. The next synchronisation tries again.
                    CloudWait.Instance.End(CloudWait.Login);
            }
        );

        void InheritLevels(List<LevelRecord> levels)
        {
            if (player != UserProfile.PlayerId)
                return;
            PurchaseUpload.MoveAll(ended, player);
            var firstOpenBefore = LandTreasures.FirstOpenLand;
            // From here on they count as this device's own results: the next comparison sends them to the player's row.
            var merge = new LevelMerge(LevelRecords.Road, lastUnlocked: 0, UserProfile.TotalLevels);
            WorkInFrames.Run(LevelComparison.Merge(merge, levels), () =>
            {
                LandTreasures.MarkPaidElsewhere(firstOpenBefore);
                KnownRows.MarkInherited(ended);
                done();
            });
        }
    }
}
