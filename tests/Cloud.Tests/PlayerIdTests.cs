/*
 * Follows the player's id through its life: fetched from the cloud, kept in the settings,
 * forgotten, and replaced when another account loads. A request goes out with a call and is
 * answered while the stage steps, so each test steps the stage before it looks at the result. The
 * second test gathers log lines, request history and files, and searches them all for the id.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The id by which the cloud knows the player, or this device.</summary>
public sealed class PlayerIdTests : ProfileTest
{
    [Fact]
    public void The_players_id_is_learnt_once_and_kept()
    {
        Start();
        List<RequestStatus> answers = [];
        Online.Switches.IsOffline = true;
        PlayerIdentity.Fetch(answers.Add);
        Online.Switches.IsOffline = false;
        PlayerIdentity.Fetch(answers.Add);
        // The answer to the second request comes in this step. The third request gets no step of
        // its own: once the id is known, the answer comes within the call.
        Stage.Step();
        PlayerIdentity.Fetch(answers.Add);
        Assert.Equal([RequestStatus.Failure, RequestStatus.Success, RequestStatus.Success], answers);
        var id = UserProfile.PlayerId;
        Assert.Equal(id, Settings.GetText("UserUniqueId"));
        Restart();
        Assert.Equal(id, UserProfile.PlayerId);

        // The device gets the same id again unless it has been told to forget it.
        UserProfile.SetPlayerId("");
        PlayerIdentity.Fetch(answers.Add);
        Stage.Step();
        Assert.Equal(id, UserProfile.PlayerId);
        UserProfile.SetPlayerId("");
        // Clearing the profile alone brought the same id back. Only after this reset does the next
        // fetch bring a different one.
        PlayerIdentity.Reset();
        PlayerIdentity.Fetch(answers.Add);
        Stage.Step();
        Assert.NotEqual(id, UserProfile.PlayerId);
    }

    /// <summary>It is in no log, neither after a failed request nor among what is measured.</summary>
    [Fact]
    public void The_players_id_stands_only_where_it_belongs()
    {
        var lines = new List<string>();
        void Hear(LogLevel level, string text) => lines.Add(text);
        Log.Written += Hear;

        Start();
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true };
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        PlayerIdentity.Fetch(_ => { });
        Stage.Step();
        Online.Send("rows", services => services.Tables.Scan("no such table"));
        Analytics.Instance.LogScreen("map");
        Stage.Run(1);
        Log.Error("a fault");
        var id = UserProfile.PlayerId;
        lines.AddRange(Online.Current.History);
        // Has to come before the files are read, since what is measured is written on another
        // thread.
        Stage.Dispose();
        Log.Written -= Hear;

        Assert.NotEmpty(id);
        // Searched without its prefix, so that a line holding only the rest of the id is found
        // too.
        var secret = id["home:".Length..];
        Assert.DoesNotContain(lines, line => line.Contains(secret));
        var files = Directory
            .GetFiles(Folder, "*", SearchOption.AllDirectories)
            .Where(path => File.ReadAllText(path).Contains(secret))
            .Select(Path.GetFileName);
        Assert.Empty(files.Except(["identity", "settings.json", "settings.json.bak"]));
    }

    [Fact]
    public void An_account_that_leaves_takes_nothing_with_it()
    {
        const string next = "home:0123456789abcdef";
        Start();
        Wallet.Add(500, CoinSource.Free);
        UserProfile.SetLastUnlockedLevel(9);

        // The 500 coins and level 9 belong to the account before. Afterwards the balance is
        // exactly the 20 given here, not a sum, and the level is back at 1.
        PlayerLoading.Load(next, 20);
        Stage.Step();
        Assert.Equal(20, Wallet.Balance);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Assert.Equal(next, Settings.GetText("UserUniqueId"));
    }
}
