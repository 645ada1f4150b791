using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Tells others which face and name the player has chosen, and gives a face to players who have chosen none.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// A face for somebody who has not chosen one: always the same for an id, and any for an empty id. 0 if the game
    /// has no faces.
    /// </summary>
    public int GetDefaultAvatarId(string playerId)
    {
        var faces = PlayerAvatar.Choices;
        if (faces.Count == 0)
            return 0;
        if (playerId.Length == 0)
            return Engine.Chance.Pick(faces).Id;
        var sum = 0u;
        foreach (var letter in playerId)
            sum = sum * 31 + letter;
        return faces[(int)(sum % faces.Count)].Id;
    }

    /// <summary>Writes the player's face and name into their row in the cloud, where others see them.</summary>
    /// <param name="uid">Who has chosen them. Nothing happens unless it is the player.</param>
    public void UploadAvatar(string uid, int avatarId)
    {
        if (uid != UserProfile.PlayerId)
            return;
        var row = new Row { [nameof(ProfileRow.AvatarId)] = avatarId };
        if (Settings.GetText(PlayerName.Key) is { Length: > 0 } name)
            row[nameof(ProfileRow.UserName)] = name;
        Upload(AddPlayerChange(row));
    }
}
