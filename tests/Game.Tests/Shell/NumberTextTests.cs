/*
 * Checks that ToIntOrDefault gives the caller's fallback for a word, a null, a fraction and a
 * number too large for an int.
 */
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>Numbers are read from texts without a fault, whatever stands there.</summary>
public sealed class NumberTextTests
{
    [Theory]
    [InlineData("12", 5, 12)]
    [InlineData("abc", 5, 5)]
    [InlineData(null, 1, 1)]
    [InlineData("1.5", -1, -1)]
    [InlineData("99999999999", 3, 3)]
    public void Whole_numbers_never_throw(string? text, int otherwise, int expected) =>
        Assert.Equal(expected, text.ToIntOrDefault(otherwise));

    [Fact]
    public void Decimals_have_a_point_and_no_groups()
    {
        Assert.Equal(1.5f, "1.5".ToFloatOrDefault(0));
        // A comma is not skipped as a group separator: the fallback 7 comes back, not 15.
        Assert.Equal(7f, "1,5".ToFloatOrDefault(7));
        Assert.Equal("{a=1,b=}", new Dictionary<string, object?> { ["a"] = 1, ["b"] = null }.ToText());
    }
}
