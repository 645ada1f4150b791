using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Somebody logs in on a shared device, and the network or the disk fails. Whoever was there plays on until they can
/// take over. Where Ben is new and comes by e-mail, he has signed up on that device, and said that he is not Ann.
/// </summary>
public sealed class FailedTakeoverTests : PlayersTest
{
    private static readonly (int Level, int Hammers) WhatAnnHas = (5, 9);

    /// <summary>Ben tries in vain for 40 seconds. Ann plays on, and he logs in again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_login_that_fails_changes_nothing(bool isSocial)
    {
        var (ann, ben) = (new Player("ann", isSocial), Social("ben"));
        Play("other");
        Reach(ben, level: 3, hammers: 4);
        Play(Shared);
        Reach(ann, WhatAnnHas.Level, WhatAnnHas.Hammers);

        // The game hears once that it has failed.
        List<bool> successes = [];
        FacebookManager.OnLoginCompleted += successes.Add;
        Online.Switches.Read("fail 99 silent look up PL_UserProfile");
        LogIn(ben, seconds: 40);
        Assert.Equal(isSocial ? ann.Person.Id : FacebookManager.DefaultId, FacebookManager.Instance.MyId);
        Assert.False(FacebookManager.Instance.IsLoggedIn());
        Assert.Equal([false], successes);

        Win(score: 300);
        Sync();
        Online.Switches.FailuresLeft = 0;
        LogIn(ben);
        Assert.Equal((Level: 3, Beginner.Hammers), State);
        LogIn(ann);
        Assert.Equal(WhatAnnHas with { Level = WhatAnnHas.Level + 1 }, State);
    }

    /// <summary>A file lies where the folder belongs in which leaving players are kept.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_takes_over_while_nothing_can_be_kept(bool isSocial)
    {
        Play("other");
        var (ann, ben) = (Social("ann"), new Player("ben", isSocial));
        Reach(ben, level: 3, hammers: 4);
        Play(Shared);
        Reach(ann, WhatAnnHas.Level, WhatAnnHas.Hammers);
        var annsId = UserProfile.PlayerId;
        File.WriteAllText(ArchiveFolder, "");

        // His login does nothing, before and after a new start.
        for (var turn = 0; turn < 2; turn++)
        {
            LogIn(ben);
            AssertStillPlays(ann, annsId);
            PlayAgain();
            FacebookManager.Instance.StartUp();
            Stage.Run(3);
        }

        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(WhatAnnHas, State);

        // As soon as her files can be kept, he takes over. His hammers of the other device do not come along.
        File.Delete(ArchiveFolder);
        LogIn(ben);
        Assert.Equal((Level: 3, Beginner.Hammers), State);
        LogIn(ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(WhatAnnHas, State);
    }

    /// <summary>
    /// A folder lies where the file with the id belongs: like a file that another program holds, it cannot be deleted.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_new_never_gets_the_id_of_whoever_was_here(bool isSocial)
    {
        Play(Shared);
        var (ann, ben) = (Social("ann"), new Player("ben", isSocial));
        Reach(ann, WhatAnnHas.Level, WhatAnnHas.Hammers);
        if (!isSocial)
            SignUp(ben, isSomebodyElse: true);
        var annsId = UserProfile.PlayerId;

        var idFile = Path.Combine(Stage.DataFolder!, "identity");
        File.Delete(idFile);
        Directory.CreateDirectory(idFile);
        LogIn(ben);
        AssertStillPlays(ann, annsId);

        Directory.Delete(idFile);
        LogIn(ben);
        Assert.Equal(Beginner, State);
        LogIn(ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(WhatAnnHas, State);
    }

    /// <summary>
    /// The game may be killed while Ben takes over from Ann. Her social account is logged out in the middle of it, and
    /// that goes to the disk at once.
    /// </summary>
    [Fact]
    public void Nobody_is_ever_on_disk_with_the_progress_of_another_player()
    {
        Play(Shared);
        var (ann, ben) = (Social("ann"), ByMail("ben"));
        Reach(ann, WhatAnnHas.Level, WhatAnnHas.Hammers);
        SignUp(ben, isSomebodyElse: true);

        List<(object PlayerId, object? Address)> onDisk = [];
        FacebookManager.OnLogoutCompleted += _ =>
        {
            var settings = SettingsFormat.Parse(File.ReadAllText(Path.Combine(Stage.DataFolder!, "settings.json")));
            onDisk.Add((settings[UserProfile.IdKey], settings.GetValueOrDefault("UserEmailId")));
        };

        var annsId = UserProfile.PlayerId;
        LogIn(ben);
        Assert.Equal(Beginner, State);
        Assert.Equal([(annsId, null)], onDisk);
    }

    /// <summary>Nobody else's login has changed anything for Ann.</summary>
    private static void AssertStillPlays(Player who, string id)
    {
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.Equal(WhatAnnHas, State);
        Assert.Equal(who.Person.Id, FacebookManager.Instance.MyId);
        Assert.Equal(NoAddress, MailAccount.Address);
    }
}
