using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What a device tells the player's row in the cloud, when <see cref="AccountRows"/> brings the two together.
/// </summary>
/// <param name="Id">The row's id.</param>
/// <param name="Coins">All coins that the device has counted.</param>
/// <param name="Book">Where those coins came from.</param>
/// <param name="Level">The last level that is open on the device.</param>
internal sealed record DeviceReport(string Id, Coins Coins, CoinBook Book, int Level)
{
    /// <summary>
    /// The name under which the coins are to be counted that lay here before the device and the row first met. Empty
    /// once they have met: then all coins stand in the book.
    /// </summary>
    public string FirstCoinsName { get; init; } = "";

    /// <summary>
    /// The first coins are not added to a row that is there: they are the row's own, or were another player's.
    /// </summary>
    public bool DropsFirstCoins { get; init; }

    /// <summary>
    /// The player has come back to files that they had left on this device. So this row is an account's, not a guest's.
    /// </summary>
    public bool HasReturned { get; init; }

    /// <summary>The player's social account. All rows with it are theirs. Empty if they have none.</summary>
    public string SocialId { get; init; } = "";

    /// <summary>Ended rows whose levels and purchases this device has already brought along.</summary>
    public IReadOnlyCollection<string> Inherited { get; init; } = [];

    /// <summary>
    /// Gets the row as it is stored, and gives the values to be written over it. Without it only coins are exchanged.
    /// </summary>
    public Func<Row, Row>? Updates { get; init; }

    /// <summary>What the row is to say if the player has none yet. Without it none is made.</summary>
    public Row? NewRow { get; init; }
}

/// <summary>The player's row after it has heard a device.</summary>
/// <param name="Row">The row that goes on, as it stands now.</param>
/// <param name="OwnEnded">The row that the device has asked for, if that has ended and <paramref name="Row"/> goes on
/// for it.</param>
/// <param name="OtherEnded">Another row of the player that has ended in favour of the device's own.</param>
internal sealed record AccountAnswer(Row Row, Row? OwnEnded = null, Row? OtherEnded = null)
{
    internal string Id => Row.Text(nameof(ProfileRow.Unique_Id));

    /// <summary>Coins that the makers granted, and that have just been added. Below 0 if they took some back.</summary>
    internal int Gift { get; init; }
}
