using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Tells others which face and name the player has chosen.</summary>
internal static class FaceUpload
{
    /// <summary>Writes the player's face and name into their row in the cloud, where others see them.</summary>
    /// <param name="uid">Who has chosen them. Nothing happens unless it is the player.</param>
    internal static void Send(string uid, int avatarId)
    {
        if (uid != UserProfile.PlayerId)
            return;
        var row = new Row { [ProfileColumn.AvatarId] = avatarId };
        if (Settings.GetText(PlayerName.Key) is { Length: > 0 } name)
            row[ProfileColumn.UserName] = name;
        PendingUpload.Send(PendingChanges.AddForPlayer(row));
    }
}
