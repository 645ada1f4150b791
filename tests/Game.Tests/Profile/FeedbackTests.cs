/*
 * Checks what leaves the game when the player rates, comments, asks for help or comes from a
 * campaign. Nothing goes out for real where WebPage.Opener and SupportServer.Poster are replaced:
 * they collect addresses and posts in lists, which the tests compare. Both are replaced after
 * Start(), so the lists hold nothing from the start itself. Routines and answers move on only
 * while Stage.Run lets time pass.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>What the player sends to the makers, and which pages the game opens for that.</summary>
public sealed class FeedbackTests : ProfileTest
{
    /// <summary>Pages of the makers' web server.</summary>
    private const string ReviewPage = "/vovavazu/support/talproducts/userreview.php",
        CampaignPage = "/vovavazu/gelvora/glv_api/insertfbcampaign.php";

    [Fact]
    public void Only_web_addresses_are_opened()
    {
        Start();
        List<Uri> opened = [];
        WebPage.Opener = opened.Add;
        // On Unix, .NET reads "/etc/passwd" as an absolute file address, so being absolute is not
        // enough: the scheme has to decide.
        foreach (var address in new[] { "", "file:///bin/sh", "calc.exe", "javascript:alert(1)", "/etc/passwd" })
        {
            BuildInfo.StorePage = address;
            PlayerFeedback.RequestRating();
        }

        Assert.Empty(opened);
        // A refused address must not count as a rating, or the player would be marked as done
        // without having seen a page.
        Assert.Equal(0, Settings.GetInt("RateUsDone"));

        BuildInfo.StorePage = "https://store.example/details?id=a b&c";
        PlayerFeedback.RequestRating();
        Assert.Equal("https://store.example/details?id=a%20b&c", opened.Single().AbsoluteUri);
        Assert.Equal(1, Settings.GetInt("RateUsDone"));
    }

    /// <summary>What was sent to the makers' web server: the page, and the names of the fields.</summary>
    private readonly List<string> sent = [];

    private void StartWithServer()
    {
        Start();
        SupportServer.Poster = (path, fields) =>
        {
            // Names are joined in the order they are sent, so the tests also fail when fields
            // change places.
            sent.Add(path + " " + string.Join(' ', fields.Select(field => field.Key)));
            return Task.FromResult<string?>("true");
        };
    }

    [Fact]
    public void Comments_are_sent_unless_blank()
    {
        StartWithServer();
        PlayerFeedback.SendComment("  ");
        PlayerFeedback.SendComment("good");
        Assert.Equal([ReviewPage + " AppVersion OS platform Model isPaying Comment appname"], sent);
    }

    [Fact]
    public void Where_an_installation_came_from_is_told_once_the_player_has_agreed()
    {
        StartWithServer();
        Profile.StartRoutine(CampaignUpload.SendToWebServer(new CampaignRow()));
        Stage.Run(1);
        Assert.Empty(sent);

        ConsentController.Consent.HasAcceptedTerms = true;
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        // The first routine ended without sending and does not wait for consent, so a new one is
        // needed. Had the first waited, two posts would be listed below.
        Profile.StartRoutine(CampaignUpload.SendToWebServer(new CampaignRow()));
        Stage.Run(1);
        Assert.Equal([CampaignPage + " advertisingid targeturl ref url version platform uniqueid"], sent);
        Assert.Equal(1, Settings.GetInt("FetchDeferredAppLinkData"));
    }

    [Theory]
    [InlineData(false, RequestStatus.Success)]
    [InlineData(true, RequestStatus.Failure)]
    public void A_question_to_the_makers_tells_how_it_went(bool isOffline, RequestStatus expected)
    {
        Start();
        RequestStatus? status = null;
        Online.Switches.IsOffline = isOffline;
        SupportMessages.Send("a@b", "help", "x", answer => status = answer);
        // The answer comes in a later frame, not inside Send, even when the game is offline.
        Assert.Null(status);
        Stage.Run(0.1f);
        Assert.Equal(expected, status);
    }
}
