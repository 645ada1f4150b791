using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Whoever comes is recognised by anything that is known of them, and whoever goes leaves nothing to the next one. In
/// the cloud each player has a row, and one who has played on several devices may have more: then one row goes on, and
/// the others lead to it.
/// </summary>
public sealed class KnownPlayerTests : PlayersTest
{
    private const string Product = "com.talmesh.pelloria.coins2";

    private static void Buy(int coins) => Wallet.Add(coins, CoinSource.Purchased);

    /// <summary>Devices synchronise until they have nothing left to bring along.</summary>
    private void SyncAll()
    {
        for (var turn = 0; turn < 4; turn++)
            Sync();
        Assert.False(SyncState.IsPending);
    }

    /// <summary>
    /// Ann has a social account and one by e-mail. By e-mail she has joined a guest who had come as far: the row that
    /// goes on does not know her social account.
    /// </summary>
    [Fact]
    public void Whoever_has_a_name_and_an_address_finds_the_same_progress_by_either()
    {
        var (byName, byMail) = (Social("ann"), ByMail("ann"));
        Play("first");
        Reach(byName, level: 4, hammers: 9);
        Buy(50);
        SignUp(byMail);
        LogIn(byMail);
        var first = UserProfile.PlayerId;

        Play("second");
        Sync();
        while (UserProfile.LastUnlockedLevel < 4)
            Win(score: 200);
        LogIn(byMail);
        SyncAll();
        var goesOn = UserProfile.PlayerId;
        Assert.NotEqual(first, goesOn);

        Play("third");
        LogIn(byName);
        SyncAll();
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(50, CoinTotal.Purchased.Count);
    }

    /// <summary>Ben has come further elsewhere, and that row has not been joined with what he left here.</summary>
    [Fact]
    public void Who_returns_finds_what_they_left_while_two_rows_wait_to_become_one()
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play(Shared);
        Reach(ben, level: 3, hammers: 9);
        LogIn(ann);

        Play("elsewhere");
        Sync();
        while (UserProfile.LastUnlockedLevel < 5)
            Win(score: 200);
        Sync();
        Change(UserProfile.PlayerId, Platform.Change.Set("FB_Id", ben.Person.Id));

        Play(Shared);
        LogIn(ben);
        SyncAll();
        Assert.Equal((Level: 5, Hammers: 9), State);
    }

    /// <summary>
    /// Ann's social account leads to a row that has ended, and the row that goes on does not know the account. The
    /// version before this one left players like that. Her wish to be erased still holds.
    /// </summary>
    [Fact]
    public void Who_returns_by_name_finds_the_progress_that_went_on_without_it()
    {
        var ann = Social("ann");
        Play(Shared);
        Reach(ann, level: 2, hammers: 9);
        AskForErasure();
        LogIn(Social("ben"));

        Play("elsewhere");
        Sync();
        while (UserProfile.LastUnlockedLevel < 4)
            Win(score: 200);
        Buy(50);
        Sync();
        var goesOn = UserProfile.PlayerId;

        Play("first");
        Sync();
        Change(
            UserProfile.PlayerId,
            Platform.Change.Set("FB_Id", ann.Person.Id),
            Platform.Change.Set("GoesOnAs", goesOn)
        );

        Play(Shared);
        LogIn(ann);
        SyncAll();
        Assert.Equal((Level: 4, Hammers: 9), State);
        Assert.Equal(50, CoinTotal.Purchased.Count);
        Assert.True(ErasureRequest.IsPending);
    }

    /// <summary>
    /// Ann returns with the hammers of the player who had come further: they are kept on the device alone.
    /// </summary>
    [Fact]
    public void Who_was_two_players_here_returns_with_the_powers_of_the_one_further_on()
    {
        ReturnAsOnePlayer(Social("ben"));
        Assert.Equal((Level: 4, Hammers: 9), State);
    }

    /// <summary>The files of both players have Ann's name in them. What Ben has left stays his.</summary>
    /// <param name="isAway">Ben plays on the day on which she is erased; otherwise she is erased at once.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_was_two_players_here_is_erased_with_both(bool isAway)
    {
        var ben = Social("ben");
        ReturnAsOnePlayer(ben);
        Assert.Equal(2, Directory.GetDirectories(ArchiveFolder).Length);
        if (isAway)
        {
            AskForErasure();
            LogIn(ben);
            Time.Advance(UntilErasure);
            PlayAgain();
            ErasureWatch.Instance.Begin();
            Stage.Run(2);
            Assert.Empty(Directory.GetDirectories(ArchiveFolder));
        }
        else
        {
            BecomeGuest();
            Assert.Single(Directory.GetDirectories(ArchiveFolder));
            LogIn(ben);
        }

        Assert.Equal((Level: 3, Hammers: 5), State);
    }

    /// <summary>
    /// By name and by e-mail Ann was two players on this device. The cloud learns that she is one while Ben plays, and
    /// she returns.
    /// </summary>
    private void ReturnAsOnePlayer(Player ben)
    {
        var (byName, byMail) = (Social("ann"), ByMail("ann"));
        Play(Shared);
        Reach(byMail, level: 4, hammers: 9);
        var furtherOn = UserProfile.PlayerId;
        LogOut();
        Reach(ben, level: 3, hammers: 5);
        LogIn(byName);
        LogIn(ben);
        Change(furtherOn, Platform.Change.Set("FB_Id", byName.Person.Id));
        LogIn(byName);
        SyncAll();
    }

    /// <summary>
    /// Ann has joined a guest elsewhere who had come further: the row under which she left her files has ended.
    /// </summary>
    [Fact]
    public void A_guest_joins_whoever_returns_also_if_they_have_gone_on_elsewhere()
    {
        var ann = Social("ann");
        Play(Shared);
        Reach(ann, level: 3, hammers: 9);
        LogIn(Social("ben"));

        Play("elsewhere");
        Sync();
        while (UserProfile.LastUnlockedLevel < 5)
            Win(score: 200);
        LogIn(ann);
        SyncAll();

        Play(Shared);
        BecomeGuest();
        Buy(50);
        Sync();
        LogIn(ann);
        SyncAll();
        Assert.Equal((Level: 5, Hammers: 9), State);
        Assert.Equal(50, CoinTotal.Purchased.Count);
    }

    /// <summary>Many have played here, and a slow cloud takes a second for each of their rows.</summary>
    [Fact]
    public void Whoever_is_new_waits_for_nobody_elses_row()
    {
        var ben = Social("ben");
        Play(Shared);
        Reach(Social("ann"), level: 2, hammers: 9);
        InterceptedTables.Begin(request =>
            request.Method == nameof(ITables.Load)
                ? throw new NotDoneException(Outcome.Unreachable, "slow")
                : request.PassOn()
        );
        LogIn(ben, seconds: 1);
        Assert.Equal(ben.Person.Id, FacebookManager.Instance.MyId);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
    }

    /// <summary>An id comes from outside, and this one would lead on to another folder.</summary>
    [Fact]
    public void What_somebody_leaves_lies_in_a_folder_of_plain_letters()
    {
        const string id = "home:1/../x";
        Play(Shared);
        Reach(Social("ann"), level: 2, hammers: 9);
        UserProfile.KeepId(id);
        Assert.True(PlayerArchive.KeepFiles(id));
        Assert.EndsWith(" me1x", Assert.Single(Directory.GetDirectories(ArchiveFolder)));
    }

    /// <summary>
    /// The last version could write down that a player's row has to be joined with itself, and went on for ever.
    /// </summary>
    [Fact]
    public void Nobody_waits_to_become_one_with_themselves()
    {
        Play(Shared);
        Reach(Social("ann"), level: 2, hammers: 9);
        Settings.SetText("RowToJoin", UserProfile.PlayerId);
        PlayAgain();
        SyncAll();
    }

    // ---- Purchases ----

    /// <summary>Pays for coins. The game gets them later.</summary>
    private void PayInAdvance()
    {
        ConnectStore(seconds: 1);
        Online.Switches.PurchaseEnds = PurchaseEnd.Later;
        PurchaseManager.Instance.PurchaseProduct(Product);
        Stage.Run(1);
    }

    /// <summary>What has been paid for comes as soon as the game is connected to the store.</summary>
    private void ConnectStore(float seconds = 5)
    {
        _ = PurchaseManager.Instance;
        StoreConnection.Instance.Connect();
        Stage.Run(seconds);
    }

    /// <summary>Ann has paid, and Ben takes over before she gets anything.</summary>
    /// <param name="isGuest">She has paid as a guest, and logged in afterwards.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_somebody_has_paid_for_comes_to_them_alone(bool isGuest)
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play(Shared);
        if (isGuest)
            Sync();
        else
            Reach(ann, level: 2, hammers: 9);
        PayInAdvance();
        if (isGuest)
            LogIn(ann);

        LogIn(ben);
        PlayAgain();
        ConnectStore();
        Assert.Equal(0, CoinTotal.Purchased.Count);

        // She gets her coins once.
        LogIn(ann);
        var bought = CoinTotal.Purchased.Count;
        Assert.True(bought > 0);
        PlayAgain();
        ConnectStore();
        Assert.Equal(bought, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// Both Ann and Ben have paid for coins when Ben has himself erased: his order goes, and hers comes to her.
    /// </summary>
    [Fact]
    public void Whoever_is_erased_takes_no_order_of_others_along()
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play(Shared);
        foreach (var who in (Player[])[ann, ben])
        {
            Reach(who, level: 2, hammers: 9);
            PayInAdvance();
        }

        var bensId = UserProfile.PlayerId;
        var orders = Path.Combine(Stage.DataFolder!, PurchaseLedger.FileName);
        Assert.Contains(bensId, File.ReadAllText(orders));
        BecomeGuest();
        Assert.DoesNotContain(bensId, File.ReadAllText(orders));

        LogIn(ann);
        ConnectStore();
        Assert.True(CoinTotal.Purchased.Count > 0);
    }

    // ---- Games that end in the middle, and full disks ----

    /// <summary>
    /// The program ends in the frame in which a guest becomes Ann. "killed" is what is on the disk then.
    /// </summary>
    [Fact]
    public void A_guest_who_is_cut_off_as_they_return_keeps_what_they_have_bought()
    {
        var ann = LeaveToGuest();
        Buy(50);
        var killed = Path.Combine(Folder, "devices", "killed");
        PlayerSwitch.OnSwitched += () =>
        {
            Copy(Stage.DataFolder!, killed);
            Online.Switches.Offline = true;
        };
        LogIn(ann);

        Play("killed");
        LogIn(ann);
        SyncAll();
        Assert.Equal((Level: 3, Hammers: 9), State);
        Assert.Equal(50, CoinTotal.Purchased.Count);
    }

    /// <summary>Ann has left three levels and nine hammers here, and a guest plays.</summary>
    private Player LeaveToGuest()
    {
        var ann = Social("ann");
        Play(Shared);
        Reach(ann, level: 3, hammers: 9);
        LogIn(Social("ben"));
        BecomeGuest();
        return ann;
    }

    /// <summary>Whoever plays has all of theirs erased, and a guest goes on.</summary>
    private void BecomeGuest()
    {
        Erase();
        Sync();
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

    /// <summary>
    /// The game keeps copies of its files. One of the last player would come back if a file were damaged, and would
    /// still have the name of somebody who has been erased.
    /// </summary>
    [Fact]
    public void Nothing_of_the_last_player_lies_under_the_next_ones_files()
    {
        var (mia, ben) = (ByMail("mia"), Social("ben"));
        Play(Shared);
        Reach(mia, level: 4, hammers: 9);
        string[] backups = [];
        PlayerSwitch.OnSwitched += () =>
            Online.Current.Call(() =>
            {
                PlayerFiles.Current.Flush();
                backups = [.. Directory.GetFiles(Stage.DataFolder!, "*.bak").Select(file => Path.GetFileName(file)!)];
            });
        SignUp(ByMail("eve"), isSomebodyElse: true);
        LogOut();
        LogIn(ben);
        Assert.Equal(Beginner, State);
        Assert.Empty(backups);

        PlayerFiles.Current.Flush();
        var settings = File.ReadAllText(Path.Combine(Stage.DataFolder!, "settings.json"));
        Assert.DoesNotContain(mia.Address, settings);
        var profile = DataEncryptor.Decrypt(File.ReadAllText(Path.Combine(Stage.DataFolder!, "UserData.xml")));
        Assert.DoesNotContain(mia.Address, XDocument.Parse(profile).ToString());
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
        var blocked = Directory.CreateDirectory(Path.Combine(Stage.DataFolder!, "settings.json.new"));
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

    /// <summary>
    /// A guest has bought coins and logs in as Ann. The disk is full, and the cloud does not get to hear of the guest.
    /// There is room on the disk again when the cloud has found Ann: she still has to wait, or the coins would be lost.
    /// </summary>
    [Fact]
    public void A_guest_whom_the_cloud_has_not_heard_of_keeps_what_they_have_bought()
    {
        var ann = LeaveToGuest();
        PlayerFiles.Current.Flush();
        var blocked = Directory.CreateDirectory(Path.Combine(Stage.DataFolder!, "UserData.xml.new"));
        Buy(50);
        Online.Switches.Read("delay 1; fail 1 save the player who leaves");
        LogIn(ann, seconds: 0.5f);
        blocked.Delete();
        Stage.Run(1);

        Online.Switches.Delay = 0;
        LogIn(ann);
        SyncAll();
        Assert.Equal((Level: 3, Hammers: 9), State);
        Assert.Equal(50, CoinTotal.Purchased.Count);
    }

    // ---- Two devices at once ----

    /// <summary>
    /// Mia logs in on a second device before the cloud has heard to which player her new e-mail account leads.
    /// </summary>
    [Fact]
    public void A_new_address_that_is_first_used_on_two_devices_leads_to_one_player()
    {
        var mia = ByMail("mia");
        Play("first");
        Reach(Social("ann"), level: 2, hammers: 9);
        SignUp(mia, isSomebodyElse: true);
        Online.Switches.Read("fail 99 tell PL_Useremaildata");
        LogIn(mia);
        Win(score: 300);
        Win(score: 300);
        Buy(30);
        Sync();

        Play("second");
        Sync();
        LogIn(mia);
        Buy(20);
        SyncAll();

        foreach (var device in (string[])["first", "second"])
        {
            Play(device);
            SyncAll();
            Assert.Equal((device, 3), (device, UserProfile.LastUnlockedLevel));
            Assert.Equal((device, 30 + 20), (device, CoinTotal.Purchased.Count));
        }
    }
}
