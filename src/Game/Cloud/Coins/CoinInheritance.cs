using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A player's row has ended, and another one is its heir: gives the heir the coins of the ended row, once. Only those
/// come along that were bought and are not spent.
/// </summary>
/// <example>
/// On a phone the player has got 100 coins as gifts, and bought 50, of which 30 are spent. The phone has told the ended
/// row of these 120 coins, and 20 of them are to come along:
/// <code>
///                                    phone    laptop    ended row    sum
/// The ended row's book                 120                           120
/// The heir's book                                300                 300
/// The heir's book with the coins       120       300         -100    320
/// </code>
/// The heir's book takes the phone's entry as it is. If it took 20 coins of it, the next report of the phone would make
/// 120 of them again. So the ended row has an entry, too, which corrects the sum.
/// </example>
internal sealed class CoinInheritance(Row ended, Row heir)
{
    /// <summary>The ended row's own entry in both books. In the heir's it corrects the sum.</summary>
    private readonly string endedName = RowCoins.EntryNameOf(ended);

    private readonly CoinBook endedBook = RowCoins.FullBookOf(ended),
        heirBook = RowCoins.FullBookOf(heir);

    /// <summary>
    /// The correction is newer than all that the ended row's book says. So if that book should change once more, its
    /// coins are passed on again.
    /// </summary>
    private int CorrectionVersion => endedBook.TextVersion + 1;

    /// <summary>The heir has the coins already.</summary>
    internal bool IsDone => heirBook[endedName].Version >= CorrectionVersion;

    /// <returns>The heir's book with the coins that come along.</returns>
    internal CoinBook MakeHeirBook()
    {
        var before = WithoutOldSum(heirBook);
        var withDevices = before.WithUpdatesFrom(EntriesOfDevices);

        // In the example the phone's entry brings 120 coins, and 20 are to come along. So the correction is -100.
        var broughtByDevices = withDevices.Sum - before.Sum;
        var correction = FindCoinsToPassOn(broughtByDevices, before) - broughtByDevices;

        // 0, unless the row ends for a second time. What was corrected the first time stays corrected.
        var earlierCorrection = before[endedName].Sum;
        return withDevices.With(
            endedName,
            new CoinEntry(CorrectionVersion, earlierCorrection + correction, ExtraText: "")
        );
    }

    /// <summary>The coins that are to come along: 20 in the example.</summary>
    /// <param name="broughtByDevices">What devices have reported to the ended row, and is new to the heir.</param>
    /// <param name="heirBefore">The heir's book without them.</param>
    private Coins FindCoinsToPassOn(Coins broughtByDevices, CoinBook heirBefore)
    {
        // That happens only in a cloud which was restored from a backup. The row's own coins came along the first time.
        var endsForSecondTime = heirBefore.Has(endedName);
        var all = endsForSecondTime ? broughtByDevices : broughtByDevices + OwnCoinsOfRow;
        // The makers' latest grant counts as bought. No device has taken it yet, so it cannot have been spent.
        return all.OnlyUnspentPurchases() + RowCoins.GrantedIn(ended);
    }

    /// <summary>Coins that came to the ended row by no device: say, the makers had granted them before.</summary>
    private Coins OwnCoinsOfRow => endedBook[endedName].Sum + endedBook[Gifts].Sum;

    /// <summary>
    /// What the player's devices have reported to the ended row. What that row got from the heir is there already.
    /// </summary>
    private CoinBook EntriesOfDevices => endedBook.Without(endedName, RowCoins.EntryNameOf(heir), Gifts);

    // ---- Books that older versions of the game have written ----

    /// <summary>They wrote what the makers granted under this name, in every row.</summary>
    private const string Gifts = "gifts";

    /// <summary>
    /// They passed coins on without the entries of devices. What they wrote for the ended row is no correction, but the
    /// sum of all its coins: it is left out, and so replaced.
    /// </summary>
    private CoinBook WithoutOldSum(CoinBook book) =>
        EntriesOfDevices.SharesEntriesWith(book) ? book : book.Without(endedName);
}
