using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Two rows of the player in the cloud were merged into one. This brings along what they had reached under the row that
/// has ended: places in tournaments, purchases and levels. <see cref="AccountInheritance"/> has done so with the coins.
/// </summary>
internal sealed class EndedRowTransfer
{
    private readonly string endedId,
        player = UserProfile.PlayerId;

    private readonly Action done;

    private EndedRowTransfer(string endedId, Action done) => (this.endedId, this.done) = (endedId, done);

    /// <summary>
    /// Moves the places first, then the purchases, and then the levels. If a request fails,
    /// <see cref="LevelDownload.EndLoginWait"/> is called, and the next synchronisation begins with the places again.
    /// If somebody else plays by then, nothing more happens.
    /// </summary>
    /// <param name="endedId">The id of the row that has ended.</param>
    /// <param name="done">Called when all is here.</param>
    internal static void TransferFrom(string endedId, Action done) => new EndedRowTransfer(endedId, done).MovePlaces();

    private bool HasPlayerChanged => player != UserProfile.PlayerId;

    private void MovePlaces() =>
        Move("bring places along", tables => PlaceMove.MoveAll(tables, endedId, player), next: MovePurchases);

    private void MovePurchases() =>
        Move("bring purchases along", tables => PurchaseUpload.MoveAll(tables, endedId, player), next: FetchLevels);

    private void Move(string what, Func<ITables, Task> move, Action next) =>
        Online.Send(
            what,
            services => move(services.Tables),
            answer =>
            {
                if (HasPlayerChanged)
                    return;
                if (answer.IsDone)
                    next();
                else
                    LevelDownload.EndLoginWait();
            }
        );

    private void FetchLevels() => LevelPages.Fetch(endedId, MergeLevels, _ => LevelDownload.EndLoginWait());

    private void MergeLevels(List<LevelRecord> levels)
    {
        if (HasPlayerChanged)
            return;
        // From here on they count as this device's own results: the next comparison sends them to the player's row.
        TimeSlicedWork.Run(new LevelMerge(lastUnlocked: 0).Run(levels), Finish);
    }

    private void Finish()
    {
        KnownRowStore.MarkInherited(endedId);
        done();
    }
}
