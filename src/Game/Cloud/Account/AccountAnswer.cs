using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's row after it has heard a device.</summary>
/// <param name="Row">The row that goes on, as it stands now.</param>
/// <param name="OwnEnded">The row that the device has asked for, if that has ended and <paramref name="Row"/> goes on
/// for it.</param>
/// <param name="OtherEnded">Another row of the player that has ended in favour of the device's own.</param>
internal sealed record AccountAnswer(Row Row, Row? OwnEnded = null, Row? OtherEnded = null)
{
    internal string Id => Row.Text(ProfileColumn.PlayerId);

    /// <summary>Coins that the makers granted, and that have just been added. Below 0 if they took some back.</summary>
    internal int Gift { get; init; }
}
