using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What a device tells the player's row in the cloud, when <see cref="AccountSync"/> brings the two together.
/// </summary>
/// <param name="Id">The row's id.</param>
/// <param name="Coins">All coins that the player has on the device.</param>
/// <param name="Book">Where those coins came from, as far as that was written down.</param>
/// <param name="Level">The last level that is open on the device.</param>
internal sealed record DeviceReport(string Id, Coins Coins, CoinBook Book, int Level)
{
    // ---- Coins that were on the device before it first spoke to the row ----

    /// <summary>The book does not know them yet.</summary>
    public Coins FirstCoins => Coins - Book.Sum;

    /// <summary>
    /// The row's book gets them as one entry with this name, such as "3f9a01bc", so that they are not added twice.
    /// Empty once the row has answered: from then on the book knows all coins.
    /// </summary>
    public string FirstCoinsName { get; init; } = "";

    /// <summary>
    /// A row that is there does not get them: the device has them from that row, or from another player.
    /// </summary>
    public bool DropsFirstCoins { get; init; }

    // ---- The player's rows ----

    /// <summary>
    /// The player has come back to files that they had left on this device. So this row is an account's, not a guest's.
    /// </summary>
    public bool HasReturned { get; init; }

    /// <summary>The player's social account. All rows with it are theirs. Empty if they have none.</summary>
    public string SocialId { get; init; } = "";

    /// <summary>Ended rows whose levels and purchases this device has already brought along.</summary>
    public IReadOnlyCollection<string> Inherited { get; init; } = [];

    // ---- What is written besides coins ----

    /// <summary>
    /// Gets the row as it is stored, and gives the values to be written over it. Without it only coins are exchanged.
    /// </summary>
    public Func<Row, Row>? Updates { get; init; }

    /// <summary>What the row is to say if the player has none yet. Without it none is made.</summary>
    public Row? NewRow { get; init; }
}
