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

    public void SubmitComment(string comment, int purchaseStatus)
    {
        if (!CloudSession.IsTrialCloud && !string.IsNullOrWhiteSpace(comment))
            StartRoutine(SendComment(comment));
    }

    private IEnumerator<Wait> SendComment(string comment)
    {
        yield return SupportServer.Post(
            "/vovavazu/support/talproducts/userreview.php",
            [
                new("AppVersion", AppVersion),
                new("OS", RuntimeInformation.OSDescription),
                new("platform", Platform),
                new("Model", RuntimeInformation.OSArchitecture.ToString()),
                new("isPaying", Settings.GetInt(HasBoughtKey) == 0 ? "0" : "1"),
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

    /// <summary>
    /// Reports from which campaign the game was installed. This build takes part in none, so nobody starts it.
    /// </summary>
    /// <param name="updateUniqueId">The campaign is known already; only the player's id has changed.</param>
    public IEnumerator<Wait> ReportCampaign(bool updateUniqueId)
    {
        const string none = "NA";
        yield return Wait.Seconds(1.5f);
        if (!ConsentController.AllowsAnalytics)
            yield break;
        // A computer has no id for advertising.
        List<KeyValuePair<string, string>> fields = [new("advertisingid", none)];
        if (!updateUniqueId)
            foreach (
                var (field, key) in (ReadOnlySpan<(string, string)>)
                    [("targeturl", "Facebook_TargetUrl"), ("ref", "Facebook_Ref"), ("url", "Facebook_Url")]
            )
                fields.Add(new(field, Settings.GetText(key, none)));
        fields.AddRange([new("version", AppVersion), new("platform", Platform), new("uniqueid", PlayerId)]);
        var reply = SupportServer.Post("/vovavazu/gelvora/glv_api/insertfbcampaign.php", fields);
        yield return reply;
        if (reply.Result is { } answer)
            Settings.SetInt("FetchDeferredAppLinkData", answer == "true" ? 1 : 2);
    }
}
