using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What friends read and see when a player shares that they have come further than somebody else.
/// </summary>
internal static class PassedFriendCard
{
    /// <summary>The pictures "level_completed_banner_1" to "level_completed_banner_4".</summary>
    private const int Banners = 4;

    /// <summary>
    /// A card in "content/art/ui/share" with room for two faces. <see cref="PictureCatalog"/> puts in those whose names
    /// follow.
    /// </summary>
    private const string BothFaces = "ahead_single";

    private static LocaleManager Texts => LocaleManager.Instance;

    /// <summary>For a player who is ahead of all friends.</summary>
    internal static SharedNews ForLead(int level) =>
        new(
            Texts.GetText("share_aheadAllTitle"),
            Texts.GetFormattedText("share_aheadAll", LevelPlaceholder(level)),
            ChooseRandomBanner()
        );

    /// <param name="friend">Who has been passed. If that is not known, the card only tells of the level.</param>
    internal static SharedNews For(PlayingFriend? friend, int level)
    {
        if (friend is null)
            return new SharedNews(
                Texts.GetFormattedText("share_levelTitle", LevelPlaceholder(level)),
                Texts.GetFormattedText("share_level", LevelPlaceholder(level)),
                ChooseRandomBanner()
            );

        var title = Texts.GetFormattedText("share_aheadTitle", new TextPlaceholder("###", friend.FirstName));
        return new SharedNews(
            title,
            Texts.GetFormattedText("share_ahead", LevelPlaceholder(level)),
            PictureWith(friend)
        );
    }

    private static TextPlaceholder LevelPlaceholder(int level) =>
        new("###", level.ToString(CultureInfo.InvariantCulture));

    private static string ChooseRandomBanner() => $"level_completed_banner_{Chance.Range(1, Banners + 1)}.jpg";

    /// <summary>Such as "ahead_single|avatar-3|neighbour-7.png".</summary>
    private static string PictureWith(PlayingFriend friend)
    {
        var known = FacebookManager.Instance.Friends.Find(friend.Id);
        var friendFace = known is { HasPicture: true } ? known.Sprite : Faces.Unknown;
        return $"{BothFaces}|{Faces.PlayerFace}|{friendFace}.png";
    }
}
