using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Writes what a row of <see cref="FacebookPanel"/> says: place, face, name and score of one person.</summary>
internal static class FriendScoreRow
{
    /// <summary>The part of a row that shows the person's picture. All lists of friends have it.</summary>
    internal const string Face = "Friend-image/Image-Frame/Image-Profilepic";

    /// <summary>A yellow card behind the player's own row.</summary>
    private const string OwnRowCard = "Friend-image/Image-Rays";

    /// <param name="place">1 for the best score.</param>
    internal static void Write(SceneObject row, RankedScore person, int place, bool hasCrown)
    {
        var placeText = place.ToString(CultureInfo.InvariantCulture);
        row.Name = "friend-" + placeText;
        WriteText(row, "Text-rank", placeText);
        WriteText(row, "Text-score", person.Score.ToString("#,0", CultureInfo.InvariantCulture));
        row.ShowPart("Image-Crown", hasCrown);

        row.SetActive(true);
        var isPlayer = person.PersonId == FacebookManager.Instance.MyId;
        row.ShowPart(OwnRowCard, isPlayer);
        if (isPlayer)
            row.Require(Face).Add<PlayerImage>();
        else
            FriendImage.Show(row.Require(Face).Require<ImageView>(), person.PersonId);
        var firstName = isPlayer ? PlayerName.ForPlayer.Split(' ')[0] : FirstNameOf(person);
        NameLabel.WriteName(row.Require("Text-name").Require<TextView>(), firstName);
    }

    /// <summary>Only those in the list of friends have a ranked score.</summary>
    private static string FirstNameOf(RankedScore friend) =>
        FacebookManager.Instance.Friends.Find(friend.PersonId)!.FirstName;

    /// <summary>Writes a row for a friend who doesn't play yet.</summary>
    internal static void WriteInvitation(SceneObject row, InvitableFriend friend)
    {
        row.Require(Face).Require<ImageView>().Sprite = friend.HasPicture ? friend.Sprite : Faces.Unknown;
        foreach (var part in new[] { "Text-rank", "Text-name", "Text-score" })
            row.ShowPart(part, false);
        row.ShowPart("Text-Invite-name", true);
        row.SetActive(true);
        NameLabel.WriteName(row.Require("Text-Invite-name").Require<TextView>(), friend.Name.Split(' ')[0]);
    }

    private static void WriteText(SceneObject row, string part, string text) =>
        row.Require(part).Require<TextView>().Text = text;
}
