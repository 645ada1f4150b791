using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Letters that the world's post office writes to players with an e-mail account: new passwords, and links that confirm
/// an address.
/// </summary>
public sealed class PostTests : WorldTest
{
    private static readonly Row AccountKey = new() { ["Email_Id"] = Address };

    /// <param name="words">The makers' text for the letter. "###" stands for the password.</param>
    /// <param name="expected">The letter. "*" stands for the password.</param>
    [Theory]
    [InlineData("It is ###\nGood luck!", "It is *\nGood luck!")]
    [InlineData("A text that has lost its place", "*")]
    [InlineData("", "*")]
    public async Task A_new_password_comes_in_the_makers_words(string words, string expected)
    {
        using var world = await OpenWorldWithAccount(words: words);
        Assert.Equal("false", await AskForLetter(world, "nobody@example.org"));
        Assert.Equal("true", await AskForLetter(world));
        var letter = Assert.Single(world.Letters.All());
        Assert.Equal(expected, letter.Text.Replace(PasswordIn(letter), "*"));
    }

    /// <summary>
    /// The account has something by which a password can be checked, and not the password itself. The letter goes
    /// in time, although nobody looks at letters.
    /// </summary>
    [Fact]
    public async Task A_new_password_stands_in_its_letter_alone_and_for_a_while()
    {
        using var world = await OpenWorldWithAccount();
        var password = await AskForPassword(world);
        var stored = await LoadPassword(world);
        Assert.True(Passwords.Matches(password, stored));
        Assert.False(Passwords.Matches(password + "x", stored));
        Assert.False(Passwords.Matches("old", "old"));

        Assert.Single(FilesWith(password));
        Now += PostOffice.PasswordLifetime + TimeSpan.FromHours(1);
        await LoadPassword(world);
        Assert.Empty(FilesWith(password));
    }

    /// <summary>A stranger may have asked for the letter.</summary>
    [Fact]
    public async Task The_old_password_holds_until_the_new_one_is_used()
    {
        using var world = await OpenWorldWithAccount();
        var password = await AskForPassword(world);
        var stored = await LoadPassword(world);
        Assert.True(Passwords.Matches("old", stored));
        Assert.Null(Passwords.NewHashIfUsed("old", stored));

        var used = Passwords.NewHashIfUsed(password, stored)!;
        Assert.True(Passwords.Matches(password, used));
        Assert.False(Passwords.Matches("old", used));
    }

    [Fact]
    public async Task Only_the_password_of_the_last_letter_counts()
    {
        using var world = await OpenWorldWithAccount();
        var first = await AskForPassword(world);
        // Long before the first letter is out of date.
        Now = Now.AddMinutes(1);
        var last = await AskForPassword(world);
        var stored = await LoadPassword(world);
        Assert.True(Passwords.Matches("old", stored));
        Assert.True(Passwords.Matches(last, stored));
        Assert.False(Passwords.Matches(first, stored));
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

    /// <summary>A folder stands where a file belongs that holds something private.</summary>
    [Fact]
    public void Nothing_private_is_left_of_a_file_that_cannot_be_written()
    {
        Directory.CreateDirectory(PathOf("identity"));
        Assert.ThrowsAny<Exception>(() => PrivateFiles.Write(PathOf("identity"), "secret"));
        Assert.Empty(Directory.GetFiles(Folder, "identity*"));
    }

    [Fact]
    public async Task A_link_holds_only_for_the_password_of_its_sign_up()
    {
        using var world = await OpenWorldWithAccount();
        var post = new PostOffice(world);
        var mail = new WorldMail(world, post);
        post.SendConfirmation(Address);
        var link = world.Letters.All()[0].Link;
        await world.Tables.Save(Accounts, new Row(AccountKey) { ["Password"] = "of somebody else" });
        Assert.False(await mail.Follow(link));
    }

    /// <summary>Such links belong to no password.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_link_of_an_older_version_holds_until_the_next_letter(bool hasNextLetter)
    {
        using var world = await OpenWorldWithAccount();
        var post = new PostOffice(world);
        WriteLetterOfOlderVersion();
        WriteLetterOfOlderVersion();
        var link = world.Letters.All()[0].Link;
        if (hasNextLetter)
            post.SendConfirmation(Address);
        Assert.Equal(!hasNextLetter, await new WorldMail(world, post).Follow(link));

        void WriteLetterOfOlderVersion()
        {
            post.SendConfirmation(Address);
            world.Write(Accounts, file => file.Execute("UPDATE links SET purpose = 'confirm'"));
            Now = Now.AddSeconds(1);
        }
    }

    [Fact]
    public async Task A_link_confirms_an_address_once()
    {
        using var world = await OpenWorldWithAccount();
        var post = new PostOffice(world);
        var mail = new WorldMail(world, post);
        Assert.True(post.SendConfirmation(Address));
        var link = world.Letters.All()[0].Link;
        string[] wrongLinks =
        [
            "",
            "x",
            "file:///etc/passwd",
            WorldMail.LinkPrefix,
            WorldMail.LinkPrefix + "00",
            WorldMail.LinkPrefix + "' OR 1=1 --",
        ];
        foreach (var wrong in wrongLinks)
            Assert.False(await mail.Follow(wrong));

        Assert.True(await mail.Follow(link));
        Assert.False(await mail.Follow(link));
        Assert.Equal(1, (await world.Tables.Load(Accounts, AccountKey))!.Number("Verified"));
    }

    private static async Task<string> LoadPassword(World world) =>
        (await world.Tables.Load(Accounts, AccountKey))!.Text("Password");

    /// <summary>The player has forgotten their password, and asks for a letter.</summary>
    /// <returns>"true" if a letter has been written.</returns>
    private static Task<string> AskForLetter(World world, string address = Address) =>
        new WorldWeb(world, new PostOffice(world)).Post(WebHost.Mail, "forgotpsw.php", [new("mailid", address)]);

    /// <returns>The password in the new letter.</returns>
    private static async Task<string> AskForPassword(World world)
    {
        var lettersBefore = world.Letters.All().Count;
        Assert.Equal("true", await AskForLetter(world));
        var letters = world.Letters.All();
        Assert.Equal(lettersBefore + 1, letters.Count);
        return PasswordIn(letters[0]);
    }

    /// <summary>It ends the first line.</summary>
    private static string PasswordIn(Letter letter) => letter.Text.Split('\n')[0].Split(' ')[^1];
}
