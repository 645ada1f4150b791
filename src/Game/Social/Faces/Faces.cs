using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Which picture stands for a player, and how names are written. For a row of any list: the player's own face is
/// <see cref="Own"/> with <see cref="PlayerName.OrShortId"/>, that of others <see cref="Of"/> or, for friends,
/// <see cref="FriendImage"/>; names of others go through <see cref="WriteName"/>.
/// </summary>
public static class Faces
{
    /// <summary>The picture of a silhouette, for somebody of whom nothing is known.</summary>
    public const string Unknown = "avatar";

    /// <summary>
    /// Settings key: 1 if the player has chosen an avatar although they have a picture in the friends' network.
    /// </summary>
    internal const string OverwriteKey = "OverwriteUserImage";

    private const int LongestName = 40;

    private static List<AvatarImage> Avatars => PlayerAvatar.Choices;

    /// <summary>The player's chosen avatar, or the picture from the social network until one is chosen.</summary>
    public static string Own => SocialPicture ?? Of(PlayerAvatar.Id, UserProfile.PlayerId);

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
        // Before the cloud has ever answered, nobody has an id. Then the unknown avatar decides, if there is one.
        var hasNoId = playerId.Length == 0 && avatarId != 0;
        var seed = hasNoId ? avatarId.ToString(CultureInfo.InvariantCulture) : playerId;
        var givenId = DefaultFace.IdFor(seed);
        return Avatars.Find(one => one.Id == givenId)?.Sprite ?? Unknown;
    }

    /// <summary>
    /// Writes another player's name in one plain line, whatever they have typed, and cuts it to the place that it has.
    /// </summary>
    public static void WriteName(TextView view, string name) =>
        WriteLine(view, Platform.PersonName.Clean(name, LongestName) ?? "");

    /// <summary>Writes a text without marks for colours and the like, and cuts it to the place that it has.</summary>
    internal static void WriteLine(TextView view, string line)
    {
        view.Marks = false;
        view.Text = line;
        if (view.Object.Rect is not { } place)
            return;

        // The view makes long texts smaller first. Only what is too wide even in the smallest letters is cut.
        var shrinksBy = view.SmallestSize > 0 ? view.FontSize / view.SmallestSize : 1;
        var room = place.Size.X * shrinksBy;
        var rest = line;
        while (rest.Length > 1 && view.PreferredSize.X > room)
        {
            rest = rest[..^1].TrimEnd();
            view.Text = rest + "..";
        }
    }
}
