using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A friend in the list of a <see cref="FriendRequestWindow"/>.</summary>
/// <param name="Picture">Empty for friends who play: their pictures are fetched by their ids.</param>
internal readonly record struct ListedFriend(string Id, string Name, string Picture)
{
    internal static ListedFriend Of(PlayingFriend friend) => new(friend.Id, friend.Name, Picture: "");

    internal static ListedFriend Of(InvitableFriend friend) => new(friend.Id, friend.Name, friend.Sprite);

    internal void WriteInto(SceneObject row)
    {
        NameLabel.WriteName(row.Require("Text-name").Require<TextView>(), Name);
        var picture = row.Require(FriendScoreRow.Face).Require<ImageView>();
        if (Picture.Length > 0)
            picture.Sprite = Picture;
        else
            FriendImage.Show(picture, Id);
    }
}
