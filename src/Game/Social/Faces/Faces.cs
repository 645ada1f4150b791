using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Which picture stands for a player, and how names are written. For a row of any list: the player's own face is <see cref="Own"/> with
/// <see cref="UserProfile.GetNameOrShortId"/>, that of others <see cref="Of"/> or, for friends, <see cref="FriendImage"/>;
/// names of others go through <see cref="WriteName"/>.
/// </summary>
public static class Faces
{
    /// <summary>Somebody of whom nothing is known.</summary>
    public const string Unknown = "avatar";

    /// <summary>Shows the chosen avatar in place of the social picture.</summary>
    internal const string OverwriteKey = "OverwriteUserImage";

    private const int LongestName = 40;

    private static List<AvatarImage> Avatars => UserProfile.Instance == null ? [] : UserProfile.Instance.Avatars.lst_avatarImages;

    /// <summary>The player's chosen avatar, or the picture from the social network until one is chosen.</summary>
    public static string Own
    {
        get
        {
            var social = FacebookManager.Instance;
            var isSocial = Settings.GetInt(OverwriteKey) == 0 && social.IsLoggedIn();
            if (isSocial && social.Me is { HasPicture: true } me) return me.Sprite;
            // One that the game has itself needs no download.
            return isSocial && Online.Current.Services.Friends.Me is { } person && PictureCatalog.Exists(person.Picture) ? person.Picture
                : Of(UserProfile.AvatarId, UserProfile.PlayerId);
        }
    }

    /// <summary>An avatar. Who has none, or one that this game does not know, always gets the same other one.</summary>
    public static string Of(int avatarId, string playerId = "")
    {
        if (Avatars.Find(one => one.avatarId == avatarId) is { } chosen) return chosen.sprite;
        // Before the cloud has ever answered, nobody has an id.
        var given = CloudGateway.Instance.GetDefaultAvatarId(playerId.Length > 0 || avatarId == 0 ? playerId : avatarId.ToString(CultureInfo.InvariantCulture));
        return Avatars.Find(one => one.avatarId == given)?.sprite ?? Unknown;
    }

    /// <summary>Names of others are one plain line, and end where their place does.</summary>
    public static void WriteName(TextView view, string name) => WriteLine(view, Platform.People.CleanName(name, LongestName) ?? "");

    /// <summary>What a player has typed, in one plain line that ends where its place does.</summary>
    internal static void WriteLine(TextView view, string line)
    {
        var left = line;
        view.Marks = false;
        view.Text = left;
        if (view.Object.Rect is not { } place) return;
        // First the letters get smaller, then fewer.
        var room = place.Size.X * (view.SmallestSize > 0 ? view.FontSize / view.SmallestSize : 1);
        while (left.Length > 1 && view.PreferredSize.X > room)
        {
            left = left[..^1].TrimEnd();
            view.Text = left + "..";
        }
    }
}
