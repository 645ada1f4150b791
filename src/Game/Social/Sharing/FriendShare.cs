using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Shares news of the player with their friends.</summary>
internal static class FriendShare
{
    /// <summary>
    /// The game's page in its store, for those who see what was shared. Empty if the game is sold in no store, and as
    /// long as no player's profile was read.
    /// </summary>
    internal static string StoreLink => UserProfile.Instance == null ? "" : BuildInfo.StorePage;

    /// <param name="picture">Name of a picture of the game. An ending such as ".jpg" is ignored.</param>
    /// <param name="onAnswer">Hears whether it was shared.</param>
    internal static void Send(string title, string message, string picture, Action<bool> onAnswer)
    {
        FacebookManager.Instance.RecordCall($"Share {message}");
        var card = new ShareCard(title, message, Path.GetFileNameWithoutExtension(picture), StoreLink);
        Online.Send(
            "share",
            services => services.Friends.Share(card),
            answer => onAnswer(answer.Value),
            RequestTimeout.Player
        );
    }
}
