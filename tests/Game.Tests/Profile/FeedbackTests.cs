using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>What the player sends to the makers, and which pages the game opens for that.</summary>
public sealed class FeedbackTests : ProfileTest
{
    [Fact]
    public void Only_web_addresses_are_opened()
    {
        Start();
        List<Uri> opened = [];
        WebPage.Opener = opened.Add;
        foreach (var address in new[] { "", "file:///bin/sh", "calc.exe", "javascript:alert(1)", "/etc/passwd" })
        {
            BuildInfo.StorePage = address;
            PlayerFeedback.AskForRating();
        }

        Assert.Empty(opened);
        Assert.Equal(0, Settings.GetInt("RateUsDone"));

        BuildInfo.StorePage = "https://store.example/details?id=a b&c";
        PlayerFeedback.AskForRating();
        Assert.Equal("https://store.example/details?id=a%20b&c", opened.Single().AbsoluteUri);
        Assert.Equal(1, Settings.GetInt("RateUsDone"));
    }

    [Fact]
    public void Comments_are_sent_unless_blank()
    {
        Start();
        List<string> sent = [];
        SupportServer.Poster = (path, fields) =>
        {
            sent.Add(path + " " + string.Join(' ', fields.Select(f => f.Key)));
            return Task.FromResult<string?>("true");
        };
        PlayerFeedback.SendComment("  ");
        PlayerFeedback.SendComment("good");
        Assert.Equal(
            ["/vovavazu/support/talproducts/userreview.php AppVersion OS platform Model isPaying Comment appname"],
            sent
        );

        // Where an installation came from is nobody's business before the player has agreed.
        sent.Clear();
        Profile.StartRoutine(CampaignUpload.SendToWebServer(new CampaignRow()));
        Stage.Run(1);
        Assert.Empty(sent);

        ConsentController.Consent.HasAcceptedTerms = true;
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        Profile.StartRoutine(CampaignUpload.SendToWebServer(new CampaignRow()));
        Stage.Run(1);
        Assert.Equal(
            [
                "/vovavazu/gelvora/glv_api/insertfbcampaign.php advertisingid targeturl ref url version platform uniqueid",
            ],
            sent
        );
        Assert.Equal(1, Settings.GetInt("FetchDeferredAppLinkData"));

        // A question to the makers tells how it went.
        RequestStatus? status = null;
        SupportMessages.Send("a@b", "help", "x", s => status = s);
        Assert.Null(status);
        Stage.Run(0.1f);
        Assert.Equal(RequestStatus.Success, status);

        Online.Switches.Offline = true;
        SupportMessages.Send("a@b", "help", "x", s => status = s);
        Stage.Run(0.1f);
        Assert.Equal(RequestStatus.Failure, status);
    }
}
