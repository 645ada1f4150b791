using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Somebody wants their data erased on a device where others play, too.</summary>
public sealed class SharedErasureTests : PlayersTest
{
    private static readonly (int Level, int Hammers) WhatAnnHas = (3, 9);

    /// <summary>
    /// The wish comes and goes with its player. The game starts again in order to erase whoever plays.
    /// </summary>
    [Fact]
    public void Who_asked_is_erased_when_the_day_comes_and_nobody_else()
    {
        var (ann, ben) = (Social("ann"), ByMail("ben"));
        WishErasureAfter(ann, ben);
        LogIn(ann);
        Assert.False(ErasureRequest.IsPending);
        LogIn(ben);
        Assert.True(ErasureRequest.IsPending);

        Assert.Equal(1, CountStartsOnTheDay());
        Erase();
        // Ann's files lie here while she is away.
        Assert.Single(Directory.GetDirectories(ArchiveFolder));
        LogIn(ann);
        Assert.Equal(WhatAnnHas, State);
    }

    /// <summary>That takes no other start, and she is not reminded of his wish.</summary>
    [Fact]
    public void Who_asked_is_erased_at_once_if_somebody_else_plays_on_the_day()
    {
        var (ann, ben) = (Social("ann"), ByMail("ben"));
        WishErasureAfter(ann, ben);
        LogIn(ann);
        Assert.False(ErasureRequest.IsPending);

        Assert.Equal(0, CountStartsOnTheDay());
        var isNobodyAway = !Directory.Exists(ArchiveFolder) || Directory.GetDirectories(ArchiveFolder).Length == 0;
        Assert.True(isNobodyAway);
        LogIn(ann);
        Assert.Equal(WhatAnnHas, State);
    }

    /// <summary>
    /// Where Ben logs in, a guest has played. He asks before the guest's row could be joined with his, which then ends.
    /// </summary>
    /// <param name="isSocial">He has a social account, not one by e-mail.</param>
    /// <param name="failure">Of the requests that join both rows. If they get no answer, the same one is sent again.
    /// </param>
    [Theory]
    [InlineData(true, "fail 99 join profiles")]
    [InlineData(false, "fail 99 join profiles")]
    [InlineData(true, "fail 2 silent join profiles")]
    public void Who_asks_right_after_the_login_is_no_guest(bool isSocial, string failure)
    {
        var ben = new Player("ben", isSocial);
        Play("other");
        Reach(ben, level: 3, hammers: 4);
        Play(Shared);
        Sync();
        var guest = UserProfile.PlayerId;
        Online.Switches.Read(failure);
        LogIn(ben, seconds: 1);
        AskForErasure();
        var deadline = ErasureRequest.Deadline;
        Assert.NotNull(deadline);

        Stage.Run(60);
        Online.Switches.FailuresLeft = 0;
        SyncAll();
        Assert.NotEqual(guest, UserProfile.PlayerId);
        Assert.Equal(deadline, ErasureRequest.Deadline);
    }

    /// <summary>
    /// Ann, who comes after Ben, wants to be erased. The game may be closed for good as soon as the device has erased.
    /// A real cloud erases rows, and knows nothing of the names that this device offers to whoever logs in.
    /// </summary>
    /// <param name="isAway">Ben plays when her day comes.</param>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Who_was_erased_is_not_offered_to_the_next_player(bool hasRealCloud, bool isAway)
    {
        Play(Shared);

        // For these two worlds it is always today: they erase nothing by themselves.
        var today = Time.UtcNow;
        var options = new WorldOptions { Content = ContentFolder.At("online"), Clock = () => today };
        using var realCloud = new World(options);
        if (hasRealCloud)
            Online.Current.Services.Tables = realCloud.Tables;
        using var devicesWorld = new World(options with { File = Online.Current.WorldFile });
        var erasures = 0;
        PlayerErasure.RestartGame = () => erasures++;
        Sync();

        var ben = LogInAsNew("Ben");
        LogInAsNew("Ann");
        AskForErasure();
        var end = ErasureRequest.Deadline!.Value;
        if (isAway)
            LogInAs(ben);
        Assert.Equal(["Ann", "Ben"], OfferedNames());

        // Her day comes. The game starts again in order to erase whoever plays.
        Time.Advance((end - Time.UtcNow).TotalSeconds);
        ErasureWatch.Instance.StartWatch();
        Stage.Run(3);
        Assert.Equal(isAway ? 0 : 1, erasures);
        Assert.Equal(["Ben"], OfferedNames());

        IEnumerable<string> OfferedNames() => devicesWorld.People.Known("").Select(one => one.Person.Name);
    }

    /// <summary>
    /// The game ended while the files of a player who left were copied. Such a rest has no settings; where they are
    /// there and cannot be read, another program may just hold them.
    /// </summary>
    /// <param name="isErased">Ann has all of hers erased; otherwise Ben takes over.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Half_a_copy_goes_with_the_next_one_or_an_erasure(bool isErased)
    {
        Play(Shared);
        Reach(Social("ann"), level: 2, hammers: 9);
        const string half = "2025-01-01 10-00-00 1234",
            unreadable = "2025-01-02 10-00-00 1234",
            notOfTheGame = "mine";
        foreach (
            var file in (string[])
                [$"{half}/LevelData.xml", $"{unreadable}/settings.json", $"{notOfTheGame}/LevelData.xml"]
        )
        {
            var path = Path.Combine(ArchiveFolder, file);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, "{");
        }

        if (isErased)
            Erase();
        else
            LogIn(Social("ben"));

        var kept = Directory.GetDirectories(ArchiveFolder).Select(Path.GetFileName);
        Assert.Equal(
            [unreadable, notOfTheGame],
            kept.Intersect([half, unreadable, notOfTheGame]).Order(StringComparer.Ordinal)
        );
    }

    /// <summary>
    /// Ann has asked for erasure and logged out. She is still erased on that day, although she has come further as a
    /// guest before she logs in again.
    /// </summary>
    /// <param name="isSocial">She has a social account, not one by e-mail.</param>
    /// <param name="isSameDevice">She is a guest where she has played before, not on another device.</param>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_wish_for_erasure_goes_on_with_its_account(bool isSocial, bool isSameDevice)
    {
        var ann = new Player("ann", isSocial);
        Play(Shared);
        Reach(ann, level: 3, hammers: 9);
        AskForErasure();
        var day = ErasureRequest.Deadline;
        Assert.NotNull(day);

        LogOut();
        Sync();

        if (isSameDevice)
        {
            // Ann's progress would stay here after her logout. Ben takes over and is erased, so a new guest begins.
            LogIn(Social("ben"));
            Erase();
        }
        else
            Play("other");

        // As a guest she comes further than her account, and logs in again.
        Sync();
        while (UserProfile.LastUnlockedLevel < 5)
            Win(score: 400);
        Sync();
        LogIn(ann);
        Assert.Equal(5, State.Level);
        Assert.Equal(day, ErasureRequest.Deadline);

        // The wish stays with her progress, which is still here.
        LogOut();
        Sync();
        Assert.Equal(day, ErasureRequest.Deadline);
    }

    /// <summary>Ann has played here. Ben takes over from her, and wants to be erased.</summary>
    private void WishErasureAfter(Player ann, Player ben)
    {
        Play(Shared);
        Reach(ann, WhatAnnHas.Level, WhatAnnHas.Hammers);
        SignUp(ben, isSomebodyElse: true);
        LogOut();
        LogIn(ben);
        AskForErasure();
        Assert.True(ErasureRequest.IsPending);
    }

    /// <summary>The game is started on the day of the erasure.</summary>
    /// <returns>How often it wants to be started again, in order to erase whoever plays.</returns>
    private int CountStartsOnTheDay()
    {
        Time.Advance(UntilErasure);
        PlayAgain();
        var starts = 0;
        PlayerErasure.RestartGame = () => starts++;
        ErasureWatch.Instance.StartWatch();
        Stage.Run(2);
        return starts;
    }

    /// <summary>The device's world gives the newcomer an id.</summary>
    private Person LogInAsNew(string name)
    {
        const string face = "neighbour-1";
        LogInAs(new Person("", name, face));
        return new Person(FacebookManager.Instance.MyId, name, face);
    }

    private void LogInAs(Person who)
    {
        FacebookManager.Instance.Logout();
        Online.Switches.ForcedLogin = who;
        FacebookManager.Instance.Login();
        Stage.Run(3);
        Sync();
    }
}
