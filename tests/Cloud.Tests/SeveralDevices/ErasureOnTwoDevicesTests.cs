using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// A player wants her data erased, and has two devices. She has a week to take that back on either of them; then each
/// device erases what it holds, and neither brings anything back.
/// </summary>
public sealed class ErasureOnTwoDevicesTests : TwoDevicesTest
{
    /// <summary>How often the game has asked to be started again, which is when it erases.</summary>
    private int erasures;

    /// <summary>She has asked on one, and changes her mind on the other. Both follow.</summary>
    [Fact]
    public void A_wish_for_erasure_is_taken_back_on_any_device()
    {
        BeginOnLaptop(level: 5);
        AskForErasure();
        Go("desktop");
        Assert.True(ErasureRequest.IsPending);
        TakeBack();
        Sync();
        Assert.False(ErasureRequest.IsPending);
        Go("laptop");
        Assert.False(ErasureRequest.IsPending);

        // A new wish counts again.
        Time.Advance(Day);
        AskForErasure();
        Go("desktop");
        Assert.True(ErasureRequest.IsPending);
    }

    /// <summary>She has asked on both devices, and taken it back on the desktop while the laptop slept.</summary>
    /// <param name="isUnsent">The laptop still has to tell of her wish.</param>
    /// <param name="days">How long the laptop sleeps.</param>
    [Theory]
    [InlineData(false, ErasureRequest.DaysToChangeMind + 2)]
    [InlineData(true, ErasureRequest.DaysToChangeMind + 2)]
    [InlineData(true, 1)]
    public void A_wish_for_erasure_taken_back_elsewhere_erases_nothing(bool isUnsent, int days)
    {
        BeginOnLaptop(level: 5);
        if (isUnsent)
            Online.Switches.Read("fail 1 tell PL_UserProfile");
        AskForErasure();
        Go("desktop");
        AskForErasure();
        TakeBack();

        WakeLaptopAfter(days);
        Assert.Equal(0, erasures);
        Assert.False(ErasureRequest.IsPending);
    }

    [Fact]
    public void A_wish_for_erasure_that_nobody_took_back_erases()
    {
        BeginOnLaptop(level: 5);
        AskForErasure();
        Go("desktop");
        AskForErasure();

        WakeLaptopAfter(days: ErasureRequest.DaysToChangeMind + 2);
        Assert.True(erasures > 0);
        Assert.True(ErasureRequest.IsPending);
    }

    /// <summary>
    /// She has asked on her laptop, and taken it back there. The desktop, which had only heard of the wish, hears
    /// nothing more before its day is over.
    /// </summary>
    /// <param name="isAway">Somebody else plays on the desktop; otherwise it has no network on the day.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wish_for_erasure_that_was_only_heard_of_erases_nothing_unasked(bool isAway)
    {
        BeginOnLaptop(level: 5);
        AskForErasure();

        // The desktop hears of it, and holds powers of hers that no other device has.
        Go("desktop");
        Assert.True(ErasureRequest.IsPending);
        OwnedPowers.SetCount(PowerIds.ColourBomb, 9);
        if (isAway)
        {
            LogInAsBen();
            Stage.Run(4);
            Assert.False(ErasureRequest.IsPending);
        }

        Go("laptop");
        TakeBack();
        Time.Advance(UntilErasure);

        // The day of the wish is over when the desktop is started, and it cannot ask, or Ben plays there.
        Play("desktop");
        Online.Switches.IsOffline = !isAway;
        WatchErasure();
        Stage.Run(15);

        // She returns, and everything is still there.
        FacebookManager.Instance.Logout();
        Go("desktop");
        ErasureWatch.Instance.StartWatch();
        Stage.Run(2);
        Assert.Equal(0, erasures);
        Assert.Equal(5, UserProfile.LastUnlockedLevel);
        Assert.Equal(9, OwnedPowers.CountOf(PowerIds.ColourBomb));
        Assert.False(ErasureRequest.IsPending);
    }

    /// <summary>Its day is over, the cloud is slow to say whether it holds, and the reminder has a button.</summary>
    [Fact]
    public void A_wish_for_erasure_taken_back_at_the_last_moment_erases_nothing()
    {
        BeginOnLaptop(level: 5);
        AskForErasure();
        Time.Advance(UntilErasure);
        Go("laptop", logsIn: false);
        const string askWhetherWishHolds = "see whether";
        Online.Switches.Read($"fail 1 silent {askWhetherWishHolds}");
        WatchErasure();
        Stage.Run(1);
        ErasureRequestSender.Instance.Withdraw(_ => { });
        Stage.Run(15);
        Assert.Equal(0, erasures);
        Assert.False(ErasureRequest.IsPending);
    }

    /// <summary>
    /// She has asked on her laptop, and taken it back on the desktop. The laptop hears nothing of that before the day
    /// of her first wish is over.
    /// </summary>
    /// <param name="asksAnew">Four days later she asks again on the desktop.</param>
    /// <param name="isOffline">The laptop has no network on that day.</param>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Only_the_last_wish_for_erasure_counts(bool asksAnew, bool isOffline)
    {
        BeginOnLaptop(level: 5);
        AskForErasure();
        Go("desktop");
        TakeBack();
        Time.Advance(4 * Day);
        if (asksAnew)
            AskForErasure();
        var lastDeadline = ErasureRequest.Deadline;
        Time.Advance(4 * Day);

        Play("laptop");
        Online.Switches.IsOffline = isOffline;
        WatchErasure();
        Stage.Run(15);
        Online.Switches.IsOffline = false;
        Sync();
        Assert.Equal(0, erasures);
        Assert.Equal(lastDeadline, ErasureRequest.Deadline);
    }

    /// <summary>She has asked on her laptop. Both devices erase, however slow the cloud is.</summary>
    /// <param name="first">The device that is started first after that day.</param>
    [Theory]
    [InlineData("laptop", "desktop")]
    [InlineData("desktop", "laptop")]
    public void What_was_erased_returns_from_no_device(string first, string second)
    {
        BeginOnLaptop(level: 5);
        Go("desktop");
        Go("laptop");
        AskForErasure();
        var (player, deadline) = (UserProfile.PlayerId, ErasureRequest.Deadline);
        Go("desktop");
        Assert.Equal(player, UserProfile.PlayerId);
        Assert.Equal(deadline, ErasureRequest.Deadline);

        Time.Advance(UntilErasure);
        foreach (var device in (string[])[first, second])
        {
            Play(device);
            Online.Switches.Delay = 1;
            WatchErasure();
            Sync();
            Stage.Run(10);
            Assert.Equal((device, 1), (device, erasures));
            AssertNothingIsKnownOf(player);
        }
    }

    /// <summary>
    /// Her laptop has erased. The desktop had no network when it was started, and can't know yet whether the wish still
    /// holds.
    /// </summary>
    /// <param name="leaves">Somebody else logs in on the desktop; otherwise she plays on.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_erased_is_not_told_anew_by_a_device_that_was_offline(bool leaves)
    {
        BeginOnLaptop(level: 5);
        AskForErasure();
        var player = UserProfile.PlayerId;
        Go("desktop");
        Time.Advance(UntilErasure);
        Play("laptop");
        WatchErasure();
        Stage.Run(2);

        Play("desktop");
        Online.Switches.IsOffline = true;
        ErasureWatch.Instance.StartWatch();
        Stage.Run(15);
        Online.Switches.IsOffline = false;
        if (leaves)
            LogInAsBen();
        else
            LevelUpload.Update(LevelRecords.Road[^1]);
        Stage.Run(4);
        AssertNothingIsKnownOf(player);
    }

    /// <summary>
    /// A guest asks, and logs in to Ann's account, which has come to level 5. If the guest has come further, their row
    /// goes on, and the wish is hers; otherwise it ends with that row.
    /// </summary>
    /// <param name="level">How far the guest has come.</param>
    [Theory]
    [InlineData(9)]
    [InlineData(3)]
    public void A_guests_wish_for_erasure_belongs_to_their_row(int level)
    {
        // Friends are known of people of this world alone.
        Play("laptop");
        Ann = Online.Current.World.People.Add("Ann", "neighbour-1", "");
        BeginOnLaptop(level: 5);
        Play("desktop");
        WinUntil(level);
        AskForErasure();
        Go("desktop");

        Go("laptop", logsIn: false);
        var isHers = level > 5;
        Assert.Equal(isHers, ErasureRequest.IsPending);

        Time.Advance(UntilErasure);
        Play("laptop");
        WatchErasure();
        Sync();
        Assert.Equal(isHers ? 1 : 0, erasures);

        // Others have a dozen friends. Whoever is erased loses them.
        var hasFriends = Online.Current.World.People.FriendsOf(Ann.Id).Count > 5;
        Assert.Equal(!isHers, hasFriends);
    }

    /// <summary>
    /// She has asked on her laptop. Two devices had come to her account at the same moment, so it has a second row,
    /// which has come further.
    /// </summary>
    /// <param name="addsMail">The rows meet as she adds an account by e-mail.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wish_for_erasure_outlives_one_of_two_rows(bool addsMail)
    {
        const string address = "ann@mail.com",
            password = "four and 4";
        BeginOnLaptop(level: 5);
        AskForErasure();
        MailSignUp.SignUp(address, password);
        Stage.Run(2);
        ConfirmAddress(address);
        var (asked, deadline) = (UserProfile.PlayerId, ErasureRequest.Deadline);
        Play("desktop");
        Sync();
        WinUntil(level: 9);
        Change(UserProfile.PlayerId, Platform.Change.Set("FB_Id", Ann.Id));

        Play("laptop");
        if (addsMail)
            MailLogin.LogIn(address, password);
        else
            ProfileSync.Begin();
        Stage.Run(5);
        Assert.Equal(addsMail, MailAccount.Exists);
        Assert.NotEqual(asked, UserProfile.PlayerId);
        Assert.NotNull(deadline);
        Assert.Equal(deadline, ErasureRequest.Deadline);
    }

    /// <summary>The game looks whether a wish for erasure is due, as it does at each start.</summary>
    private void WatchErasure()
    {
        erasures = 0;
        PlayerErasure.RestartGame = () => erasures++;
        ErasureWatch.Instance.StartWatch();
    }

    private void WakeLaptopAfter(int days)
    {
        Time.Advance(days * Day);
        Go("laptop", logsIn: false);
        WatchErasure();
        Stage.Run(1);
    }

    private void TakeBack()
    {
        ErasureRequestSender.Instance.Withdraw(_ => { });
        Stage.Run(1);
    }

    private static void LogInAsBen()
    {
        FacebookManager.Instance.Logout();
        Online.Switches.ForcedLogin = new Person("700000000000002", "Ben", "neighbour-2");
        FacebookManager.Instance.Login();
    }

    private static void AssertNothingIsKnownOf(string player) =>
        Assert.DoesNotContain(CloudTables.All.Keys, table =>
            Tables.Scan(table).Result.Rows.Any(row => row.Text("Unique_Id") == player)
        );
}
