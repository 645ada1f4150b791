using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings along what a player has reached in another row of theirs, once that has ended in favour of their own. The
/// coins have come with <see cref="AccountRows"/> by then.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// Brings places in tournaments, purchases and levels along from a row that has ended in favour of the player's.
    /// </summary>
    private void InheritFrom(string ended, Action done)
    {
        var player = UserProfile.PlayerId;
        Online.Ask(
            "bring places along",
            services => MovePlaces(services.Tables, ended, player),
            answer =>
            {
                if (this == null || player != UserProfile.PlayerId)
                    return;
                if (answer.IsDone)
                    FetchLevels(ended, InheritLevels);
                else
                    EndWait(LoginWait);
            }
        );

        void InheritLevels(List<LevelRecord> levels)
        {
            if (player != UserProfile.PlayerId)
                return;
            MovePurchases(ended, player);
            var firstOpenBefore = FirstOpenLand;
            // They count as this device's own results from here on: the comparison that follows sends them to the row.
            var merge = new LevelMerge(UserProfile.LevelRecords, lastUnlocked: 0, UserProfile.TotalLevels);
            RunInFrames(Merge(merge, levels), () =>
            {
                MarkTreasuresOfOthers(firstOpenBefore);
                KnownRows.NoteInherited(ended);
                done();
            });
        }
    }
}
