using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Players with e-mail accounts share a device, and nobody's progress is mixed up with another one's.
/// </summary>
public sealed class MailPlayersTests : MailAccountTest
{
    [Fact]
    public void A_device_changes_hands_and_everybody_keeps_everything()
    {
        Play("bens");
        Sync();
        MakeAccount(Ben);
        Play("shared");
        Win(score: 300, stars: 3);
        OwnedPowers.SetCount(PowerIds.Hammer, 9);
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        var (annsId, annsState) = (UserProfile.PlayerId, State);

        // Out and in again costs nothing.
        MailAccount.LogOut();
        LogIn(Ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(annsState, State);

        // Ben takes over, and is still there after a new start.
        MailAccount.LogOut();
        LogIn(Ben);
        Assert.Equal(Beginner, State);
        Wallet.Add(5, CoinSource.Free);
        var (bensId, bensState) = (UserProfile.PlayerId, Beginner with { Coins = Beginner.Coins + 5 });
        PlayAgain();
        Assert.Equal(Ben, MailAccount.Address);
        Assert.Equal(bensState.Coins, Wallet.Balance);

        // Each of them finds what is theirs.
        LogIn(Ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(annsState, State);
        LogIn(Ben);
        Assert.Equal(bensId, UserProfile.PlayerId);
        Assert.Equal(bensState, State);
        Assert.Equal(annsId, Account(Ann).Text("Unique_Id"));
        Assert.Equal(bensId, Account(Ben).Text("Unique_Id"));
    }

    /// <summary>
    /// Ann has friends, Ben has none: her name among them does not come to his row when he takes over her device.
    /// </summary>
    [Fact]
    public void The_next_player_does_not_inherit_friends()
    {
        Play("bens");
        Sync();
        MakeAccount(Ben);
        var bensId = UserProfile.PlayerId;

        // Ann adds a social account to the one by e-mail.
        Play("anns");
        Win(score: 300, stars: 3);
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        Online.Switches.ForcedLogin = NewPerson("Ann");
        FacebookManager.Instance.Login();
        Stage.Run(2);
        var annsId = UserProfile.PlayerId;

        Play("shared");
        Sync();
        LogIn(Ann);
        LogIn(Ben);
        PlayAgain();
        Sync();
        Sync();
        Assert.Equal(bensId, UserProfile.PlayerId);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Assert.Equal(FacebookManager.DefaultId, OwnRow.Text("FB_Id"));
        Assert.Equal("", RowOf(annsId).Text("GoesOnAs"));
        Assert.Equal(2, RowOf(annsId).Number("LastUnlockedLevel"));
    }

    /// <summary>Ann comes by her social account, Ben by e-mail, to the same device.</summary>
    /// <param name="cutOffAfter">
    /// Seconds from the beginning of each login until the game ends and is started again; 0 if it goes on.
    /// </param>
    [Theory]
    [InlineData(0f)]
    [InlineData(0.05f)]
    [InlineData(0.3f)]
    public void A_name_and_an_address_never_become_one_player(float cutOffAfter)
    {
        Play("bens");
        Choose("Ben", face: 7, purchases: 2);
        Win(score: 100);
        Sync();
        MakeAccount(Ben);
        var bens = Belongings();

        Play("shared");
        Sync();
        var ann = NewPerson("Ann");
        LogInSocially(ann);
        Choose("Ann", face: 5, purchases: 1);
        Win(score: 300, stars: 3);
        Win(score: 300, stars: 3);
        Sync();
        var anns = Belongings();

        for (var round = 0; round < 2; round++)
        {
            LogInByMail(Ben);
            Assert.Equal((round, bens), (round, Belongings()));
            MailAccount.LogOut();
            LogInSocially(ann);
            Assert.Equal((round, anns), (round, Belongings()));
            FacebookManager.Instance.Logout();
        }

        // Where she has never been, all of hers comes from the cloud.
        Play("fresh");
        Sync();
        LogInSocially(NewPerson("Cy", "neighbour-3"));
        FacebookManager.Instance.Logout();
        LogInSocially(ann);
        Assert.Equal(anns, Belongings());

        // Whoever is not logged in when the game has been started again tries once more.
        void LogInByMail(string address)
        {
            MailLogin.LogIn(address, Secret);
            CutOff(cutOffAfter);
            Stage.Run(2);
            if (MailAccount.Address != address)
                LogIn(address);
            Sync();
        }

        void LogInSocially(Person who)
        {
            Online.Switches.ForcedLogin = who;
            FacebookManager.Instance.Login();
            CutOff(cutOffAfter);
            if (cutOffAfter > 0)
                FacebookManager.Instance.StartUp();
            Stage.Run(3);
            Sync();
        }
    }

    /// <summary>
    /// Three players of one device come and go, with answers late, failing or never: each always finds their own.
    /// Between two of them whoever plays does this and that.
    /// </summary>
    /// <param name="seed">Each makes another story.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void In_any_order_nothing_is_lost_or_doubled(int seed)
    {
        var chance = new Random(seed);
        string[] players = [Ann, Ben, "cy@mail.com"];
        Dictionary<string, (int Coins, int Level, int Hammers)> expected = [];
        foreach (var player in players)
        {
            Play(player);
            Sync();
            MakeAccount(player);
            expected[player] = Beginner;
        }

        Play("shared");
        Sync();
        LogIn(Ann);
        Assert.Equal(Ann, MailAccount.Address);
        // Stays the same after a logout: a guest goes on with this player's progress, which still belongs to them.
        var present = Ann;
        for (var step = 0; step < 40; step++)
        {
            var isSlow = chance.Next(4) == 0;
            Online.Switches.Delay = isSlow ? 3 : 0;
            Action[] actions =
            [
                () => Wallet.Add(7, CoinSource.Purchased),
                () => Wallet.Spend(3),
                () => Win(score: 100 + step, stars: 2),
                () => OwnedPowers.SetCount(PowerIds.Hammer, State.Hammers + 1),
                MailAccount.LogOut,
                PlayAgain,
                () => ChangePlayer(step),
            ];
            actions[chance.Next(actions.Length)]();
        }

        // If the login fails for good, whoever was there plays on.
        void ChangePlayer(int step)
        {
            expected[present] = State;
            FailSometimes();
            var next = players[chance.Next(players.Length)];
            LogIn(next);
            Stage.Run(25);
            if (MailAccount.Address == next)
                present = next;

            Online.Switches.FailuresLeft = 0;
            Sync();
            Stage.Run(10);
            Assert.Equal((step, present, expected[present]), (step, present, State));
        }

        // Up to two requests of a kind that matters in a login fail, or never get an answer.
        void FailSometimes()
        {
            string[] requests = ["log in", "load profile", "save the player", "load levels"];
            Online.Switches.FailuresLeft = chance.Next(3);
            Online.Switches.FailureFilter = requests[chance.Next(requests.Length)];
            Online.Switches.FailSilently = chance.Next(2) == 0;
        }
    }

    /// <summary>All that belongs to the player who plays now.</summary>
    private static (
        string Id,
        int Coins,
        int Level,
        string Name,
        int Face,
        int Purchases,
        int Tournament
    ) Belongings() =>
        (
            UserProfile.PlayerId,
            Wallet.Balance,
            UserProfile.LastUnlockedLevel,
            Settings.GetText("GameUserName"),
            PlayerAvatar.Id,
            ShopCounts.Purchases,
            Settings.GetInt(LevelTournamentSearch.FinishedKey)
        );

    /// <param name="face">Number of the picture that the player chooses for themselves.</param>
    private void Choose(string name, int face, int purchases)
    {
        PlayerName.SetFromCloud(name);
        Settings.SetInt("AvatarID", face);
        Settings.SetInt(ShopCounts.PurchasesKey, purchases);
        FaceUpload.Send(face);
        Stage.Run(1);
    }

    /// <summary>The game ends after some seconds, and is started again.</summary>
    /// <param name="after">0 if it goes on.</param>
    private void CutOff(float after)
    {
        if (after <= 0)
            return;
        Stage.Run(after);
        PlayAgain();
    }
}
