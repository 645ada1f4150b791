/*
 * Runs EmailAddress.IsValid over single texts with their expected answers, and then over one huge
 * text with a time limit, so that both the verdict and its cost are held fast.
 */
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>Which texts count as an e-mail address.</summary>
public sealed class EmailAddressTests
{
    [Theory]
    [InlineData("a@bc.de", true)]
    [InlineData("jürgen.groß@mail.com", true)]
    [InlineData("иван@mail.ru", true)]
    [InlineData("me@255.1.0.99", true)]
    [InlineData("me@256.1.0.99", false)]
    [InlineData("first.last@mail.example.com", true)]
    // Names of servers have at least two letters here.
    [InlineData("a@b.de", false)]
    [InlineData("me@mail.2go", false)]
    [InlineData("ann@mail", false)]
    [InlineData("ann@mail.d", false)]
    [InlineData("ann@mail.abcdefghijklmnopqrstuvwxy", false)]
    [InlineData("an n@mail.com", false)]
    [InlineData("ann@mail.com\n", false)]
    [InlineData("", false)]
    public void Addresses_are_told_from_other_texts(string text, bool isOne) =>
        Assert.Equal(isOne, EmailAddress.IsValid(text));

    [Fact]
    public void An_endless_address_takes_no_time()
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        // This makes 36,000 letters and dots without an "@", ended by "!". A pattern that retries
        // from many starting points or splits would run past the limit on it.
        Assert.False(EmailAddress.IsValid(string.Concat(Enumerable.Repeat("ab.", 12000)) + "!"));
        Assert.InRange(watch.ElapsedMilliseconds, 0, 500);
    }
}
