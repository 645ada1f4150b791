using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Whoever comes is recognised by anything that is known of them. In the cloud each player has a row, and one who has
/// played on several devices may have more: then one row goes on, and the others lead to it.
/// </summary>
public sealed class KnownPlayerTests : PlayersTest
{
    private static readonly (int Level, int Hammers) WhatBenHas = (3, 5);

    /// <summary>
    /// Ann has a social account and one by e-mail. By e-mail she joins a guest on a second device, and the guest's row
    /// goes on, which does not know her social account. On a third device she comes by that one.
    /// </summary>
    [Fact]
    public void Whoever_has_a_name_and_an_address_finds_the_same_progress_by_either()
    {
        var (byName, byMail) = (Social("ann"), ByMail("ann"));
        Play("first");
        Reach(byName, level: 4, hammers: 9);
        BuyCoins(50);
        SignUp(byMail);
        LogIn(byMail);
        var first = UserProfile.PlayerId;

        PlayAsGuest("second", level: 4);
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

    /// <summary>
    /// Ben has left three levels and nine hammers here. He has come further elsewhere, and the rows of both devices
    /// have not been joined yet. He finds the higher level and his hammers.
    /// </summary>
    [Fact]
    public void Who_returns_finds_what_they_left_while_two_rows_wait_to_become_one()
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play(Shared);
        Reach(ben, level: 3, hammers: 9);
        LogIn(ann);

        PlayAsGuest("elsewhere", level: 5);
        LinkAccount(ben, UserProfile.PlayerId);

        Play(Shared);
        LogIn(ben);
        SyncAll();
        Assert.Equal((Level: 5, Hammers: 9), State);
    }

    /// <summary>
    /// Ann's social account leads to a row that has ended, and the row that goes on does not know the account. The
    /// version before this one left players like that. She finds the progress of the row that goes on, and the hammers
    /// that she left here. Her wish to be erased still holds.
    /// </summary>
    [Fact]
    public void Who_returns_by_name_finds_the_progress_that_went_on_without_it()
    {
        var ann = Social("ann");
        Play(Shared);
        Reach(ann, level: 2, hammers: 9);
        AskForErasure();
        LogIn(Social("ben"));

        PlayAsGuest("elsewhere", level: 4);
        BuyCoins(50);
        Sync();
        var goesOn = UserProfile.PlayerId;

        PlayAsGuest("first", level: 1);
        var ended = UserProfile.PlayerId;
        LinkAccount(ann, ended);
        Change(ended, Platform.Change.Set("GoesOnAs", goesOn));

        Play(Shared);
        LogIn(ann);
        SyncAll();
        Assert.Equal((Level: 4, Hammers: 9), State);
        Assert.Equal(50, CoinTotal.Purchased.Count);
        Assert.True(ErasureRequest.IsPending);
    }

    /// <summary>
    /// Ann has joined a guest elsewhere who had come further: the row under which she left her files here has ended. A
    /// guest has bought coins here meanwhile. When she logs in, she has the level from elsewhere, her hammers from
    /// here, and the guest's coins.
    /// </summary>
    [Fact]
    public void A_guest_joins_whoever_returns_also_if_they_have_gone_on_elsewhere()
    {
        var ann = Social("ann");
        Play(Shared);
        Reach(ann, level: 3, hammers: 9);
        LogIn(Social("ben"));

        PlayAsGuest("elsewhere", level: 5);
        LogIn(ann);
        SyncAll();

        Play(Shared);
        BecomeGuest();
        BuyCoins(50);
        Sync();
        LogIn(ann);
        SyncAll();
        Assert.Equal((Level: 5, Hammers: 9), State);
        Assert.Equal(50, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// Ann returns with the hammers of the player who had come further: they are kept on the device alone.
    /// </summary>
    [Fact]
    public void Who_was_two_players_here_returns_with_the_powers_of_the_one_further_on()
    {
        ReturnAnnWhoWasTwoPlayers(Social("ben"));
        Assert.Equal((Level: 4, Hammers: 9), State);
    }

    /// <summary>
    /// Ann plays, and is erased at once. The files of both players that she was have her name in them: of the two
    /// folders here hers goes, and Ben's stays.
    /// </summary>
    [Fact]
    public void Who_was_two_players_here_is_erased_with_both()
    {
        var ben = Social("ben");
        ReturnAnnWhoWasTwoPlayers(ben);
        Assert.Equal(2, Directory.GetDirectories(ArchiveFolder).Length);
        BecomeGuest();
        Assert.Single(Directory.GetDirectories(ArchiveFolder));
        LogIn(ben);
        Assert.Equal(WhatBenHas, State);
    }

    /// <summary>
    /// Ben plays on the day on which Ann is erased: nothing but his own progress is left, which lies in no folder while
    /// he plays.
    /// </summary>
    [Fact]
    public void Who_was_two_players_here_is_erased_with_both_while_somebody_else_plays()
    {
        var ben = Social("ben");
        ReturnAnnWhoWasTwoPlayers(ben);
        Assert.Equal(2, Directory.GetDirectories(ArchiveFolder).Length);
        AskForErasure();
        LogIn(ben);
        Time.Advance(UntilErasure);
        PlayAgain();
        ErasureWatch.Instance.StartWatch();
        Stage.Run(2);
        Assert.Empty(Directory.GetDirectories(ArchiveFolder));
        Assert.Equal(WhatBenHas, State);
    }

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
        BuyCoins(30);
        Sync();

        Play("second");
        Sync();
        LogIn(mia);
        BuyCoins(20);
        SyncAll();

        foreach (var device in (string[])["first", "second"])
        {
            Play(device);
            SyncAll();
            Assert.Equal((device, 3), (device, UserProfile.LastUnlockedLevel));
            Assert.Equal((device, 30 + 20), (device, CoinTotal.Purchased.Count));
        }
    }

    /// <summary>
    /// The last version could write down that a player's row has to be joined with itself, and never stopped trying.
    /// </summary>
    [Fact]
    public void Nobody_waits_to_become_one_with_themselves()
    {
        Play(Shared);
        Reach(Social("ann"), level: 2, hammers: 9);
        Settings.SetText(KnownRows.ToMergeKey, UserProfile.PlayerId);
        PlayAgain();
        SyncAll();
        Assert.DoesNotContain(Online.Current.History, line =>
            line.StartsWith("join profiles", StringComparison.Ordinal)
        );
    }

    /// <summary>
    /// By name and by e-mail Ann was two players on this device: by e-mail she had four levels and nine hammers, by
    /// name nothing. The cloud learns that she is one while Ben plays, and she returns.
    /// </summary>
    /// <param name="ben">Gets <see cref="WhatBenHas"/>.</param>
    private void ReturnAnnWhoWasTwoPlayers(Player ben)
    {
        var (byName, byMail) = (Social("ann"), ByMail("ann"));
        Play(Shared);
        Reach(byMail, level: 4, hammers: 9);
        var furtherOn = UserProfile.PlayerId;
        LogOut();
        Reach(ben, WhatBenHas.Level, WhatBenHas.Hammers);

        // By name she is a second player, who has nothing.
        LogIn(byName);

        // While Ben plays, her name comes to lead to the first one.
        LogIn(ben);
        LinkAccount(byName, furtherOn);

        LogIn(byName);
        SyncAll();
    }

    /// <summary>In the cloud this row is that of somebody's social account from now on.</summary>
    private static void LinkAccount(Player who, string row) => Change(row, Platform.Change.Set("FB_Id", who.Person.Id));
}
