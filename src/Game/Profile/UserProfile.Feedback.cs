using System.Runtime.InteropServices;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sends what the player has to say to the makers of the game: a rating in the store, comments and questions for
/// support.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>Opens the game's page in the store. If there is none, the system asks the player for stars.</summary>
    /// <param name="rated">Called when the page is open, or stars have been given.</param>
    public void OpenApplicationReviewPage(Action? rated = null)
    {
        if (RateUsUrl.Length > 0)
        {
            if (WebPage.Open(RateUsUrl))
                NoteRating();
            return;
        }

        Online.Ask(
            "ask for stars",
            services => services.Review.Ask(),
            answer =>
            {
                if (answer.Value > 0)
                    NoteRating();
            },
            RequestTimeout.Player
        );

        void NoteRating()
        {
            RatingManager.NoteRated();
            rated?.Invoke();
        }
    }

    public void SubmitComment(string comment)
    {
        if (!CloudSession.IsTrialCloud && !string.IsNullOrWhiteSpace(comment))
            StartRoutine(SendComment(comment));
    }

    private IEnumerator<Wait> SendComment(string comment)
    {
        var isPaying = Settings.GetInt(HasBoughtKey) != 0;
        yield return SupportServer.Post(
            "/vovavazu/support/talproducts/userreview.php",
            [
                new("AppVersion", AppVersion),
                new("OS", RuntimeInformation.OSDescription),
                new("platform", Platform),
                new("Model", RuntimeInformation.OSArchitecture.ToString()),
                new("isPaying", isPaying ? "1" : "0"),
                new("Comment", comment),
                new("appname", Constants.GameName),
            ]
        );
    }

    public void SubmitUserQuery(
        string email,
        string queryType,
        string comment,
        Action<CloudGateway.RequestStatus>? callback
    ) => CloudGateway.Instance.SendSupportMessage(email, comment, queryType, callback);
}
