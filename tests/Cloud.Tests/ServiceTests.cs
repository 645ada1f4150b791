using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The services around the game, as they are without the makers' servers: measuring, shared cards, letters and tuned
/// values.
/// </summary>
public sealed class ServiceTests : ProfileTest
{
    [Fact]
    public void Shared_cards_lie_in_the_outbox()
    {
        var ended = new List<bool>();
        FriendShare.Send("Level 3", "Three stars", "folder/daily_reward_banner_7.jpg", ended.Add);
        FriendShare.Send("Level 4", "No stars", "nothing", ended.Add);

        // The first window is closed; the second one shares its card.
        Stage.Run(0.1f);
        ServiceWindow.Newest!.OnClose();
        Stage.Run(0.1f);
        ((ShareWindow)ServiceWindow.Newest!).OnShare();
        Stage.Run(0.1f);
        Assert.Equal([false, true], ended);
        var files = Directory.GetFiles(PathOf("outbox")).Select(Path.GetExtension).Order();
        Assert.Equal([".svg", ".txt"], files);
    }

    [Fact]
    public void Nothing_is_measured_before_the_player_has_agreed()
    {
        // The terms alone are not enough.
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true };
        Analytics.Instance.LogScreen("early");
        Stage.Run(1);
        // The file is written on another thread, which gets the time to do so.
        Thread.Sleep(300);
        Assert.False(File.Exists(PathOf("events.log")));

        // Now what has happened before is written, too.
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        Analytics.Instance.LogScreen("late");
        Stage.Dispose();
        Assert.Equal(
            ["Screen early", "Screen late"],
            File.ReadAllLines(PathOf("events.log"))
                .Select(line => System.Text.Json.JsonDocument.Parse(line).RootElement.GetProperty("name").GetString())
        );
    }

    [Fact]
    public void A_letter_is_noticed_opened_and_its_link_followed_once()
    {
        SendLetter("mo@example.org");
        Stage.Find("LetterNotice")!.Require<LetterNotice>().OnOpen();
        Stage.Step();
        ((LetterWindow)ServiceWindow.Newest!).OnLink();
        Stage.Run(0.2f);
        Row? row = null;
        Online.Send(
            "account",
            services => services.Tables.Load("PL_Useremaildata", new Row { ["Email_Id"] = "mo@example.org" }),
            answer => row = answer.Value
        );
        Stage.Step();
        Assert.Equal(1, row!.Number("Verified"));
    }

    [Fact]
    public void Tuned_values_go_over_the_built_in_ones()
    {
        var remote = FirebaseController.Instance.Config;
        var builtIn = remote.FirstComboLevel;
        remote.Apply(
            new Dictionary<string, string>
            {
                ["power_combo_per_session"] = "7",
                ["power_combo_cap_level"] = "many",
                ["RemainingObjectHighLightEnable"] = "false",
                ["unknown"] = "1",
            }
        );
        Assert.Equal(7, remote.CombosPerSession);
        Assert.False(remote.AreGoalHintsOn);

        // A value that cannot be read leaves the built-in one.
        Assert.Equal(builtIn, remote.FirstComboLevel);

        // A fetch that brings others changes none of these.
        remote.Fetch();
        Stage.Step();
        Assert.Equal(7, remote.CombosPerSession);
        Assert.False(remote.AreGoalHintsOn);
    }

    /// <summary>A new account is to be confirmed: a letter with a link goes to its address.</summary>
    private void SendLetter(string address)
    {
        Start();
        var account = new Row
        {
            ["Email_Id"] = address,
            ["Verified"] = 0,
            ["Unique_Id"] = "me",
        };
        Online.Send("account", services => services.Tables.Save("PL_Useremaildata", account));
        Stage.Step();

        string? reply = null;
        Online.Send(
            "post",
            services => services.Web.Post(WebHost.Mail, "/aws/mail/email.php", [new("mailid", address)]),
            answer => reply = answer.Value,
            RequestTimeout.Web
        );
        Stage.Run(0.2f);
        Assert.Equal("true", reply);
    }
}
