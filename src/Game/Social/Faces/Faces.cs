using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Which picture stands for a player: <see cref="PlayerFace"/> for whoever plays here, <see cref="Of"/> for others.
/// <see cref="FriendImage"/> shows friends. For the names beside them see <see cref="NameLabel"/>.
/// </summary>
public static class Faces
{
    /// <summary>The picture of a silhouette, for somebody of whom nothing is known.</summary>
    public const string Unknown = "avatar";

    /// <summary>
    /// Settings key: 1 once an avatar was saved while the player was logged in to the friends' network. It then takes
    /// the place of their picture from there.
    /// </summary>
    internal const string OverwriteKey = "OverwriteUserImage";

    private static List<AvatarImage> Avatars => PlayerAvatar.Choices;

    /// <summary>
    /// The player's picture in the friends' network; their avatar if there is none, or if they have chosen it in its
    /// place.
    /// </summary>
    public static string PlayerFace => SocialPicture ?? Of(PlayerAvatar.Id, UserProfile.PlayerId);

    /// <summary>
    /// The player's picture in the friends' network. Null if they are not logged in there, have chosen an avatar in its
    /// place, or if it has not been fetched yet.
    /// </summary>
    private static string? SocialPicture
    {
        get
        {
            var prefersAvatar = Settings.GetInt(OverwriteKey) != 0;
            var social = FacebookManager.Instance;
            if (prefersAvatar || !social.IsLoggedIn())
                return null;
            if (social.Friends.Me is { HasPicture: true } me)
                return me.Sprite;
            // One of the game's own pictures need not be fetched.
            var person = Online.Current.Services.Friends.Me;
            return person is not null && PictureCatalog.Exists(person.Picture) ? person.Picture : null;
        }
    }

    /// <summary>
    /// The picture of an avatar. A player who has none, or one that this version does not know, gets another one, and
    /// always the same.
    /// </summary>
    public static string Of(int avatarId, string playerId = "")
    {
        if (Avatars.Find(one => one.Id == avatarId) is { } chosen)
            return chosen.Sprite;
        var givenId = DefaultFace.IdFor(SeedOfDefaultFace(avatarId, playerId));
        return Avatars.Find(one => one.Id == givenId)?.Sprite ?? Unknown;
    }

    /// <summary>
    /// The player's id. Before the cloud has given one, the number of their avatar, which this version does not know;
    /// empty if they have none, either.
    /// </summary>
    private static string SeedOfDefaultFace(int avatarId, string playerId)
    {
        if (playerId.Length > 0 || avatarId == 0)
            return playerId;
        return avatarId.ToString(CultureInfo.InvariantCulture);
    }
}
