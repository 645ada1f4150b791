using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Letters that the world's post office writes to players with an e-mail account: new passwords, and links that confirm
/// an address.
/// </summary>
public sealed class PostTests : WorldTest
{
    private static readonly Row AccountKey = new() { ["Email_Id"] = Address };

    private static async Task<string> LoadPassword(World world) =>
        (await world.Tables.Load(Accounts, AccountKey))!.Text("Password");

    /// <summary>The player has forgotten their password, and asks for a letter.</summary>
    private static Task<string> AskForPassword(WorldWeb web, string address = Address) =>
        web.Post(WebHost.Mail, "forgotpsw.php", [new("mailid", address)]);

    /// <param name="words">The makers' text for the letter. "###" stands for the password.</param>
    /// <param name="expected">The letter. "*" stands for the password.</param>
    [Theory]
    [InlineData("It is ###\nGood luck!", "It is *\nGood luck!")]
    [InlineData("A text that has lost its place", "*")]
    [InlineData("", "*")]
    public async Task A_new_password_comes_by_letter_and_stands_nowhere_else(string words, string expected)
    {
        using var world = await OpenWorldWithAccount(words: words);
        var web = new WorldWeb(world, new PostOffice(world));
        Assert.Equal("false", await AskForPassword(web, "nobody@example.org"));
        Assert.Equal("true", await AskForPassword(web));
        var letter = Assert.Single(world.Letters.All());
        var password = letter.Text.Split('\n')[0].Split(' ')[^1];
        Assert.Equal(expected, letter.Text.Replace(password, "*"));

        // The account has something by which a password can be checked, and not the password itself.
        var stored = await LoadPassword(world);
        Assert.True(Passwords.Matches(password, stored));
        Assert.False(Passwords.Matches(password + "x", stored) || Passwords.Matches("old", "old"));

        // Whoever asked may be a stranger: the old one holds until this one is used.
        Assert.True(Passwords.Matches("old", stored));
        Assert.Null(Passwords.AfterUseOf("old", stored));
        var used = Passwords.AfterUseOf(password, stored)!;
        Assert.True(Passwords.Matches(password, used) && !Passwords.Matches("old", used));

        // The letter goes a day later without anybody looking at letters.
        Assert.Single(FilesWith(password));
        Now = Now.AddHours(25);
        await LoadPassword(world);
        Assert.Empty(FilesWith(password));

        // Only the last letter counts.
        Assert.Equal("true", await AskForPassword(web));
        stored = await LoadPassword(world);
        Assert.True(Passwords.Matches("old", stored) && !Passwords.Matches(password, stored));
    }

    /// <summary>
    /// Whoever has forgotten theirs is not locked out, and nobody hears of a letter that is not there.
    /// </summary>
    [Fact]
    public async Task A_letter_that_cannot_be_written_changes_nothing()
    {
        using var world = await OpenWorldWithAccount();
        var web = new WorldWeb(world, new PostOffice(world));
        File.WriteAllText(PathOf("letters"), "no folder");
        var before = await world.Tables.Load(Accounts, AccountKey);
        foreach (var letter in new[] { "forgotpsw.php", "email.php" })
            await Assert.ThrowsAnyAsync<IOException>(() => web.Post(WebHost.Mail, letter, [new("mailid", Address)]));
        Assert.Equal(before, await world.Tables.Load(Accounts, AccountKey));
        Assert.Empty(world.Letters.All());
    }

    [Fact]
    public async Task A_link_holds_only_for_the_password_of_its_sign_up()
    {
        using var world = await OpenWorldWithAccount();
        var post = new PostOffice(world);
        var mail = new WorldMail(world, post);
        post.AskToConfirm(Address);
        var link = world.Letters.All()[0].Link;
        await world.Tables.Save(Accounts, new Row(AccountKey) { ["Password"] = "of somebody else" });
        Assert.False(await mail.Follow(link));

        // Links of an older version belong to no password. They hold until the next letter.
        foreach (var hasNextLetter in new[] { false, true })
        {
            MakeLinksOld();
            Now = Now.AddSeconds(1);
            post.AskToConfirm(Address);
            MakeLinksOld();
            link = world.Letters.All()[0].Link;
            Now = Now.AddSeconds(1);
            if (hasNextLetter)
                post.AskToConfirm(Address);
            Assert.Equal(!hasNextLetter, await mail.Follow(link));
        }

        void MakeLinksOld() => world.Write(Accounts, file => file.Execute("UPDATE links SET purpose = 'confirm'"));
    }

    [Fact]
    public async Task A_link_confirms_an_address_once()
    {
        using var world = await OpenWorldWithAccount();
        var post = new PostOffice(world);
        var mail = new WorldMail(world, post);
        Assert.True(post.AskToConfirm(Address));
        var link = world.Letters.All()[0].Link;
        string[] wrongLinks =
        [
            "",
            "x",
            "file:///etc/passwd",
            WorldMail.OwnLink,
            WorldMail.OwnLink + "00",
            WorldMail.OwnLink + "' OR 1=1 --",
        ];
        foreach (var wrong in wrongLinks)
            Assert.False(await mail.Follow(wrong));

        Assert.True(await mail.Follow(link));
        Assert.False(await mail.Follow(link));
        Assert.Equal(1, (await world.Tables.Load(Accounts, AccountKey))!.Number("Verified"));
    }
}
