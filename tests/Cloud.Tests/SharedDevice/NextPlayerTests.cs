using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Whoever logs in on a shared device, after whomever: everybody finds what is theirs, and nobody plays another one's
/// progress. Levels are kept in the cloud. Powers such as hammers are kept on each device, and wait there for their
/// player.
/// </summary>
public sealed class NextPlayerTests : PlayersTest
{
    private static readonly bool[] Either = [true, false];

    /// <summary>
    /// All combinations but one: see <see cref="A_new_social_account_may_be_that_of_whoever_plays_by_mail"/>.
    /// </summary>
    public static IEnumerable<object[]> Pairs =>
        from isFirstSocial in Either
        from isSecondSocial in Either
        from isKnown in Either
        from logsOut in Either
        let isAskedWhetherSame = !isFirstSocial && isSecondSocial && !isKnown && !logsOut
        where !isAskedWhetherSame
        select new object[] { isFirstSocial, isSecondSocial, isKnown, logsOut };

    /// <param name="isFirstSocial">Ann has a social account, not one by e-mail.</param>
    /// <param name="isSecondSocial">So has Ben.</param>
    /// <param name="isKnown">Ben has played on another device before.</param>
    /// <param name="logsOut">Whoever leaves logs out first.</param>
    [Theory]
    [MemberData(nameof(Pairs))]
    public void Two_players_take_turns(bool isFirstSocial, bool isSecondSocial, bool isKnown, bool logsOut)
    {
        var (ann, ben) = (new Player("ann", isFirstSocial), new Player("ben", isSecondSocial));
        var bensLevel = isKnown ? 3 : 1;
        if (isKnown)
        {
            Play("other");
            Reach(ben, bensLevel, hammers: 4);
        }

        Play(Shared);
        Reach(ann, level: 5, hammers: 9);
        var annsId = UserProfile.PlayerId;
        if (logsOut)
            LogOut();

        // Who is new and comes by e-mail has signed up here, and said that they are somebody else.
        if (!isKnown && !isSecondSocial)
            SignUp(ben, isSomebodyElse: true);
        LogIn(ben);
        Assert.NotEqual(annsId, UserProfile.PlayerId);

        // His hammers of the other device do not come along.
        Assert.Equal((bensLevel, Beginner.Hammers), State);

        // From now on each of them finds what they left here.
        OwnedPowers.SetCount(PowerIds.Hammer, 7);
        for (var turn = 0; turn < 2; turn++)
        {
            if (logsOut)
                LogOut();
            LogIn(ann);
            Assert.Equal((Level: 5, Hammers: 9), State);
            Assert.Equal(annsId, UserProfile.PlayerId);

            if (logsOut)
                LogOut();
            LogIn(ben);
            Assert.Equal((bensLevel, 7), State);
        }
    }

    /// <summary>The player is asked whether it is theirs. Here nobody answers, and so the progress goes on.</summary>
    [Fact]
    public void A_new_social_account_may_be_that_of_whoever_plays_by_mail()
    {
        Play(Shared);
        Reach(ByMail("ann"), level: 5, hammers: 9);
        var annsId = UserProfile.PlayerId;
        LogIn(Social("ben"));
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal((Level: 5, Hammers: 9), State);
    }

    /// <summary>The game was replaced by a newer one while somebody else played.</summary>
    [Fact]
    public void Whoever_returns_gets_the_powers_and_repairs_that_came_meanwhile()
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play(Shared);
        Reach(ann, level: 2, hammers: 9);

        // Her files are made to look like those of an older version: it did not know one power, nor the mark for liked
        // levels. Another power she has used up.
        Profile
            .Files.User.Root!.Elements(PowerElements.Name)
            .Single(power => (int)power.Attribute("id")! == PowerIds.BombPlusStripe)
            .Remove();
        OwnedPowers.SetCount(PowerIds.ColourBomb, 0);
        Profile.Files.RoadLevels.File.Root!.Elements().First().Attribute("LikeStatus")!.Remove();
        Profile.Files.RoadLevels.Save();

        LogIn(ben);
        LogIn(ann);
        Assert.NotNull(Profile.Files.RoadLevels.File.Root!.Elements().First().Attribute("LikeStatus"));
        Assert.Equal(9, State.Hammers);
        Assert.Equal(0, OwnedPowers.CountOf(PowerIds.ColourBomb));
        Assert.Equal(2, OwnedPowers.CountOf(PowerIds.BombPlusStripe));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Somebody_who_signs_up_after_a_logout_goes_on_or_begins_anew(bool isSomebodyElse)
    {
        Play(Shared);
        Reach(Social("ann"), level: 5, hammers: 9);
        LogOut();
        var ben = ByMail("ben");
        SignUp(ben, isSomebodyElse);
        LogIn(ben);
        var begun = isSomebodyElse ? Beginner : (Level: 5, Hammers: 9);
        Assert.Equal(begun, State);

        // The new account leads there from other devices, too.
        Win(score: 300);
        Sync();
        var id = UserProfile.PlayerId;
        Play("other");
        Sync();
        LogIn(ben);
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.Equal(begun.Level + 1, UserProfile.LastUnlockedLevel);
    }

    /// <summary>
    /// The answers are slow, and the player logs in once more: their progress must not become one with another
    /// player's.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_login_that_another_one_overtakes_mixes_nobody(bool isSocial)
    {
        Play(Shared);
        var (ann, ben) = (Social("ann"), new Player("ben", isSocial));
        Reach(ann, level: 3, hammers: 9);
        if (!isSocial)
            SignUp(ben, isSomebodyElse: true);
        LogIn(ben);
        Win(score: 300);
        OwnedPowers.SetCount(PowerIds.Hammer, 4);
        LogIn(ann);

        // Ben's login is not through when Ann's begins.
        Online.Switches.Delay = 3;
        LogIn(ben, seconds: 0.1f);
        LogIn(ann, seconds: 30);
        Online.Switches.Delay = 0;

        LogIn(ben);
        Assert.Equal((Level: 2, Hammers: 4), State);
        LogIn(ann);
        Assert.Equal((Level: 3, Hammers: 9), State);
    }
}
