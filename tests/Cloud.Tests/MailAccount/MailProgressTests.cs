using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// A player finds their progress by e-mail on any device, also after it has gone on under another id.
/// </summary>
public sealed class MailProgressTests : MailAccountTest
{
    [Fact]
    public void A_second_device_finds_the_progress_of_the_first()
    {
        Play("laptop");
        Win(score: 300, stars: 3);
        Win(score: 200, stars: 2);
        Wallet.Add(40, CoinSource.Purchased);
        Sync();
        var id = UserProfile.PlayerId;
        MakeAccount(Ann);
        LogIn(Ann);
        Assert.Equal(Beginner.Coins + 40, Wallet.Balance);
        Assert.Equal(3, UserProfile.LastUnlockedLevel);

        Play("tablet");
        Sync();
        LogIn(Ann);
        Sync();
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.Equal(Beginner.Coins + 40, Wallet.Balance);
        Assert.Equal(3, UserProfile.LastUnlockedLevel);
        Assert.Equal(300, LevelRecords.Find(1, "")!.LevelScore);
        Assert.Equal(id, Account(Ann).Text("Unique_Id"));
    }

    /// <summary>
    /// The desktop is ahead of Ann's account when she logs in there: its row goes on, and the account leads to it from
    /// then on.
    /// </summary>
    [Fact]
    public void The_account_leads_to_whoever_goes_on()
    {
        Play("laptop");
        Sync();
        MakeAccount(Ann);
        Play("desktop");
        Win(score: 100);
        Sync();
        LogIn(Ann);
        Sync();
        Assert.Equal(UserProfile.PlayerId, Account(Ann).Text("Unique_Id"));
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
    }

    /// <summary>
    /// A guest with a place in a tournament logs in to Ann's account. That has come further, so that its id goes on,
    /// and the place is hers.
    /// </summary>
    [Fact]
    public void A_guest_who_logs_in_stands_once_in_the_list()
    {
        var tournamentBegins = new DateTime(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc);
        Time.SetDeviceTime(tournamentBegins);
        Play("laptop");
        while (UserProfile.LastUnlockedLevel < 62)
            Win(score: 300, stars: 3);
        Sync();
        MakeAccount(Ann);

        Play("desktop");
        while (UserProfile.LastUnlockedLevel < 60)
            Win(score: 300, stars: 3);
        Sync();
        EventCredits.OnLevelWon(WonLevels.Of(60, blasts: 30));
        Stage.Run(1);
        var (guest, blasts) = (UserProfile.PlayerId, BlastTournamentController.Instance);
        Assert.Single(blasts.Players, one => one.IsMe);

        LogIn(Ann);
        Sync();
        blasts.FetchPlayers();
        Stage.Run(1);
        Assert.NotEqual(guest, UserProfile.PlayerId);
        Assert.Single(blasts.Players, one => one.IsMe || one.PlayerId == guest);
    }

    /// <summary>
    /// Ann leaves nine hammers on a shared device, comes further on one of her own, and returns: the row under which
    /// she left them has ended.
    /// </summary>
    [Fact]
    public void Powers_are_still_there_when_another_row_goes_on()
    {
        Play("bens");
        Sync();
        MakeAccount(Ben);
        Play("shared");
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        OwnedPowers.SetCount(PowerIds.Hammer, 9);
        LogIn(Ben);

        Play("anns");
        Win(score: 300);
        Sync();
        LogIn(Ann);
        Sync();
        var goesOn = UserProfile.PlayerId;

        Play("shared");
        LogIn(Ann);
        Sync();
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        Assert.Equal(9, OwnedPowers.CountOf(PowerIds.Hammer));
    }
}
