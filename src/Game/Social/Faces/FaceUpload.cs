using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Writes which face and name the player has chosen into their row in the cloud, where their other devices find them.
/// </summary>
internal static class FaceUpload
{
    internal static void Send(int avatarId)
    {
        var row = new Row { [ProfileColumn.AvatarId] = avatarId };
        if (Settings.GetText(PlayerName.Key) is { Length: > 0 } name)
            row[ProfileColumn.UserName] = name;
        PendingUpload.Send(PendingChanges.AddForPlayer(row));
    }
}
