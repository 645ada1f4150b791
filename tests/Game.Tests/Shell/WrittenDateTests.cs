/*
 * Formats one fixed minute under five device languages; an hour past noon tells 11:59 PM from
 * 23:59.
 */
using Xunit;

namespace Pelloria.Game.Tests.Shell;

public sealed class WrittenDateTests : StageTest
{
    [Theory]
    [InlineData("English", "May 3, 2027 11:59 PM")]
    [InlineData("German", "3. Mai 2027, 23:59")]
    [InlineData("Spanish", "3 de mayo de 2027, 23:59")]
    [InlineData("Russian", "3 мая 2027 г., 23:59")]
    [InlineData("Vietnamese", "23:59, 3 tháng 5, 2027")]
    public void Dates_are_written_as_the_player_writes_them(string language, string written)
    {
        // Set first, since Format is given only the date.
        DeviceLanguage.Name = language;
        Assert.Equal(written, LocalizedDate.Format(new DateTime(2027, 5, 3, 23, 59, 0)));
    }
}
