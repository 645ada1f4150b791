using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The game ends in the middle of a login, or the disk is full. Nobody loses anything, or gets what is not theirs.
/// </summary>
public sealed class CutOffLoginTests : PlayersTest
{
    private static readonly (int Level, int Hammers) WhatAnnHas = (3, 9);

    /// <summary>
    /// The program ends in the frame in which a guest becomes Ann. What is on the disk then is copied to a device
    /// called "killed", where she logs in again.
    /// </summary>
    [Fact]
    public void A_guest_who_is_cut_off_as_they_return_keeps_what_they_have_bought()
    {
        var ann = LeaveProgressOfAnn();
        BuyCoins(50);
        var killed = Path.Combine(Folder, "devices", "killed");
        PlayerSwitch.OnSwitched += () =>
        {
            Copy(Stage.DataFolder!, killed);
            Online.Switches.IsOffline = true;
        };
        LogIn(ann);

        Play("killed");
        LogIn(ann);
        SyncAll();
        Assert.Equal(WhatAnnHas, State);
        Assert.Equal(50, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// A guest has bought coins and logs in as Ann. The disk is full, and the cloud does not get to hear of the guest.
    /// There is room on the disk again when the cloud has found Ann: she still has to wait, or the coins would be lost.
    /// </summary>
    [Fact]
    public void A_guest_whom_the_cloud_has_not_heard_of_keeps_what_they_have_bought()
    {
        var ann = LeaveProgressOfAnn();
        PlayerFiles.Current.Flush();
        var blocked = BlockFile("UserData.xml");
        BuyCoins(50);
        Online.Switches.Read("delay 1; fail 1 save the player who leaves");
        // The cloud has not answered yet when there is room on the disk again.
        LogIn(ann, seconds: 0.5f);
        blocked.Delete();
        Stage.Run(1);

        Online.Switches.Delay = 0;
        LogIn(ann);
        SyncAll();
        Assert.Equal(WhatAnnHas, State);
        Assert.Equal(50, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// With a full disk Ann logs in where a guest has played, Ben cannot log in, and the game ends. None of it was
    /// saved: the guest goes on, and Ann has to begin anew elsewhere.
    /// </summary>
    [Fact]
    public void A_login_that_was_never_saved_leads_nobody_to_a_guests_progress()
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play("elsewhere");
        Reach(ben, level: 3, hammers: 9);
        Play(Shared);
        Sync();
        var blocked = BlockFile("settings.json");
        LogIn(ann);
        LogIn(ben);
        Stage.Dispose();
        blocked.Delete();

        Play(Shared);
        Win(score: 300);
        Sync();

        Play("third");
        LogIn(ann);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
    }

    /// <summary>The new player's id cannot be written: folders stand where its file belongs.</summary>
    [Fact]
    public void A_login_that_cannot_begin_says_so()
    {
        Play(Shared);
        Directory.CreateDirectory(Path.Combine(Stage.DataFolder!, "identity.new"));
        Directory.CreateDirectory(Path.Combine(Stage.DataFolder!, "identity"));
        List<bool> successes = [];
        FacebookManager.OnLoginCompleted += successes.Add;
        FacebookManager.Instance.Login();
        Stage.Run(1);
        Assert.Equal([false], successes);
    }

    /// <summary>As on a full disk: the game writes a file under this name first, and a folder stands there.</summary>
    private DirectoryInfo BlockFile(string name) =>
        Directory.CreateDirectory(Path.Combine(Stage.DataFolder!, $"{name}.new"));

    /// <summary>Ann has left her progress here, and a guest plays.</summary>
    private Player LeaveProgressOfAnn()
    {
        var ann = Social("ann");
        Play(Shared);
        Reach(ann, WhatAnnHas.Level, WhatAnnHas.Hammers);
        LogIn(Social("ben"));
        BecomeGuest();
        return ann;
    }

    private static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }
}
