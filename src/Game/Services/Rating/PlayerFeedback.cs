using System.Runtime.InteropServices;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Takes what the player thinks of the game to its makers: a rating in the store, or a comment.</summary>
public static class PlayerFeedback
{
    /// <summary>Where the makers' support server takes comments.</summary>
    private const string CommentPath = "/vovavazu/support/talproducts/userreview.php";

    /// <summary>
    /// Opens the game's page in the store. If there is none, a window of the game asks the player for stars.
    /// </summary>
    /// <param name="rated">Called when the page is open, or stars have been given.</param>
    public static void RequestRating(Action? rated = null)
    {
        var hasPage = BuildInfo.StorePage.Length > 0;
        if (!hasPage)
            AskForStars(rated);
        else if (WebPage.Open(BuildInfo.StorePage))
            RecordRating(rated);
    }

    private static void AskForStars(Action? rated) =>
        Online.Send(
            "ask for stars",
            services => services.Review.AskForStars(),
            answer =>
            {
                if (answer.Value > 0)
                    RecordRating(rated);
            },
            RequestTimeout.Player
        );

    private static void RecordRating(Action? rated)
    {
        RatingManager.MarkRated();
        rated?.Invoke();
    }

    /// <summary>Sends what the player has written. Trial builds send nothing, and nobody waits for an answer.</summary>
    public static void SendComment(string comment)
    {
        if (!CloudBuild.IsTrial && !string.IsNullOrWhiteSpace(comment))
            UserProfile.Instance.StartRoutine(Send(comment));
    }

    private static IEnumerator<Wait> Send(string comment)
    {
        yield return SupportServer.Post(
            CommentPath,
            [
                new("AppVersion", BuildInfo.Version),
                new("OS", RuntimeInformation.OSDescription),
                new("platform", BuildInfo.Platform),
                new("Model", RuntimeInformation.OSArchitecture.ToString()),
                new("isPaying", ShopCounts.HasBought ? "1" : "0"),
                new("Comment", comment),
                new("appname", BuildSettings.GameName),
            ]
        );
    }
}
