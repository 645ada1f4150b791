using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives a face to players who have chosen none.</summary>
internal static class DefaultFace
{
    /// <summary>
    /// A face for somebody who has not chosen one: always the same for an id, and any for an empty id. 0 if the game
    /// has no faces.
    /// </summary>
    internal static int IdFor(string playerId)
    {
        var faces = PlayerAvatar.Choices;
        if (faces.Count == 0)
            return 0;
        if (playerId.Length == 0)
            return Chance.Pick(faces).Id;
        // Any sum will do that spreads ids over all faces. It must stay as it is, or players would change their faces.
        var sum = 0u;
        foreach (var letter in playerId)
            sum = sum * 31 + letter;
        return faces[(int)(sum % faces.Count)].Id;
    }
}
