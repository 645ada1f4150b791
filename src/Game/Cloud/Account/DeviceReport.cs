using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What a device reports to its player's row in the cloud. <see cref="AccountSync"/> writes it there.
/// </summary>
/// <param name="Id">The row's id.</param>
/// <param name="Coins">All coins that the player has on the device.</param>
/// <param name="Book">Where those coins came from, as far as that was written down.</param>
/// <param name="Level">The last level that is open on the device.</param>
internal sealed record DeviceReport(string Id, Coins Coins, CoinBook Book, int Level)
{
    // ---- First coins: those that were on the device before it first spoke to the row ----

    /// <summary>
    /// The first coins, such as 20 that a new player wins without a network: there are 20 coins, and the book is empty.
    /// Once the row has answered, the book has all coins, and this is 0.
    /// </summary>
    public Coins FirstCoins => Coins - Book.Sum;

    /// <summary>
    /// The row's book gets the first coins as one entry with this name, such as "3f9a01bc", so that they are not added
    /// twice. Empty once the row has answered.
    /// </summary>
    public string FirstCoinsName { get; init; } = "";

    /// <summary>
    /// The first coins are not added to those of the row: the device has them from that row already. A row that is only
    /// made now has no coins yet, and gets them all the same.
    /// </summary>
    public bool DropsFirstCoins { get; init; }

    // ---- The player's rows ----

    /// <summary>
    /// The row is still that of a guest, who has just logged in and got an account. Once the cloud has answered, it is
    /// the account's. False also if the player has asked for their erasure since the login: that must outlive the row.
    /// </summary>
    public bool IsGuests { get; init; }

    /// <summary>The player's social account. All rows with it are theirs. Empty if they have none.</summary>
    public string SocialId { get; init; } = "";

    /// <summary>Ended rows whose levels and purchases this device has brought to the player's own row.</summary>
    public IReadOnlyCollection<string> Inherited { get; init; } = [];

    // ---- What is written besides coins ----

    /// <summary>
    /// Gets the row as it is stored, and gives the values to be written over it. Null if only coins are exchanged.
    /// </summary>
    public Func<Row, Row>? GetUpdates { get; init; }

    /// <summary>The values of a new row, if the player has none yet. Null if no row is to be made.</summary>
    public Row? NewRow { get; init; }
}
