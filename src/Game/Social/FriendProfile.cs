using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What a friend's row in the cloud says about their progress.</summary>
/// <param name="AccountId">The friend's id in the friends' network.</param>
/// <param name="PlayerId">
/// The row's own id. A friend who plays on several devices may have several rows for a while.
/// </param>
internal sealed record FriendProfile(string AccountId, string PlayerId, int LastUnlockedLevel, int Coins)
{
    internal static FriendProfile Read(Row row) =>
        new(
            row.Text(ProfileColumn.SocialId),
            row.Text(CloudRow.IdColumn),
            row.Number(ProfileColumn.LastUnlockedLevel),
            row.Number(ProfileColumn.Coins)
        );
}
