using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>How players make an e-mail account, log in, and get another password, and what goes wrong.</summary>
public sealed class MailAccountTests : MailAccountTest
{
    private const string AnotherPassword = "another one";

    [Fact]
    public void Nobody_gets_into_an_account_before_its_address_is_confirmed()
    {
        Play("laptop");
        Sync();
        Assert.Equal([MailAccountResult.UserUnknown], LogIn(Ann));
        Assert.Equal([MailAccountResult.Success], SignUp(Ann));
        Assert.Equal([MailAccountResult.WrongPassword], LogIn(Ann, AnotherPassword));
        Assert.Equal([MailAccountResult.NotVerified], LogIn(Ann));
        Assert.Equal([MailAccountResult.NotVerified], Ask(() => MailPasswords.RequestNew(Ann)));
        Assert.Equal(UserProfile.PlayerId, Account(Ann).Text("Unique_Id"));
        const string loggedOut = "NA";
        Assert.Equal(loggedOut, MailAccount.Address);
    }

    [Fact]
    public void Each_answer_to_a_login_says_what_is_wrong()
    {
        Play("laptop");
        Sync();
        MakeAccount(Ann);
        Assert.Equal([MailAccountResult.UserExists], SignUp(Ann, AnotherPassword));
        Online.Switches.Read("fail 1 log in by e-mail");
        Assert.Equal([MailAccountResult.ConnectionError], LogIn(Ann));
        // Capital letters make another address.
        Assert.Equal([MailAccountResult.UserUnknown], LogIn("Ann@mail.com"));
        Assert.Equal([MailAccountResult.Success], LogIn(Ann));

        // Without a network the game says so before it asks.
        Online.Switches.IsOffline = true;
        Assert.Empty(LogIn(Ann));
    }

    [Fact]
    public void Whoever_knows_the_password_can_choose_another_one()
    {
        Play("laptop");
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        Assert.Equal([MailAccountResult.WrongPassword], Ask(() => MailPasswords.Change("no idea", AnotherPassword)));
        Assert.Equal([MailAccountResult.Success], Ask(() => MailPasswords.Change(Secret, AnotherPassword)));
        Assert.Equal([MailAccountResult.WrongPassword], LogIn(Ann));
        Assert.Equal([MailAccountResult.Success], LogIn(Ann, AnotherPassword));
    }

    /// <summary>Anybody may have asked for the letter: the old password holds until the new one is used.</summary>
    [Fact]
    public void Another_password_comes_by_letter_and_replaces_the_old_one_when_it_is_used()
    {
        Play("laptop");
        Sync();
        MakeAccount(Ann);
        Assert.Equal([MailAccountResult.Success], Ask(() => MailPasswords.RequestNew(Ann)));
        var letter = Letters.Single(letter => letter.Subject == Words.Of("letter_passwordTitle"));
        var sent = letter.Text.Split('\n')[0].Split(' ')[^1];
        Assert.Equal([MailAccountResult.Success], LogIn(Ann));
        Assert.Equal([MailAccountResult.Success], LogIn(Ann, sent));
        Assert.Equal([MailAccountResult.WrongPassword], LogIn(Ann));
    }

    /// <summary>Whoever signs up a moment later does not get the account.</summary>
    [Fact]
    public void Nobody_takes_an_account_that_was_made_meanwhile()
    {
        Play("laptop");
        Sync();
        MakeAccount(Ann);
        var password = Account(Ann).Text("Password");
        var late = new MailAccountRow
        {
            Address = Ann,
            PasswordHash = "x",
            PlayerId = "y",
        };
        Assert.Equal([MailAccountResult.UserExists], Ask(() => MailSignUp.Insert(late)));
        Assert.Equal(password, Account(Ann).Text("Password"));
        Assert.Equal(UserProfile.PlayerId, Account(Ann).Text("Unique_Id"));
        Assert.Equal(1, Account(Ann).Number("Verified"));
    }

    /// <summary>Ben has mistyped his address as Ann's, and never confirmed it.</summary>
    [Fact]
    public void An_address_belongs_to_whoever_reads_its_letters()
    {
        const string bensPassword = "the one of Ben";
        Play("bens");
        Sync();
        Assert.Equal([MailAccountResult.Success], SignUp(Ann, bensPassword));
        var bensLink = Letters.Single().Link;

        // Ann does not get into his account if she thinks that she has one, and can make her own.
        Play("anns");
        Win(score: 300, stars: 3);
        Sync();
        var annsId = UserProfile.PlayerId;
        Assert.Equal([MailAccountResult.UserUnknown], Ask(() => MailPasswords.RequestNew(Ann)));
        Assert.Equal([MailAccountResult.Success], SignUp(Ann));
        Assert.False(Follow(bensLink));
        Assert.Equal([MailAccountResult.NotVerified], LogIn(Ann));
        ConfirmAddress(Ann);
        LogIn(Ann);
        Sync();
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        Assert.Equal(annsId, Account(Ann).Text("Unique_Id"));

        // His is no more.
        Play("bens");
        Assert.Equal([MailAccountResult.WrongPassword], LogIn(Ann, bensPassword));
        Assert.Equal([MailAccountResult.UserExists], SignUp(Ann, bensPassword));
    }

    private static bool Follow(string link) => Online.Current.Services.Mail.Follow(link).Result;
}
