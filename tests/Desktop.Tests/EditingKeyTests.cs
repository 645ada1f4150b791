using Pelloria.Engine;
using Xunit;

namespace Pelloria.Desktop.Tests;

public sealed class EditingKeyTests
{
    private const int PlaceOfV = (int)KeyPlace.A + 'v' - 'a';

    [Theory]
    [InlineData('v', PlaceOfV, HeldKeys.Control, EditKey.Paste)]
    [InlineData('м', PlaceOfV, HeldKeys.Control, EditKey.Paste)]
    [InlineData('v', PlaceOfV + 3, HeldKeys.Control, EditKey.Paste)]
    [InlineData('.', PlaceOfV, HeldKeys.Control, null)]
    [InlineData('v', PlaceOfV, HeldKeys.None, null)]
    [InlineData('v', PlaceOfV, HeldKeys.Control | HeldKeys.Alt, null)]
    [InlineData(0, (int)KeyPlace.Delete, HeldKeys.Shift, EditKey.Cut)]
    [InlineData(0, (int)KeyPlace.Left, HeldKeys.Control, EditKey.WordLeft)]
    internal void Commands_go_by_the_letter_and_by_the_place_where_it_is_not_latin(int sign, int place, HeldKeys held, EditKey? expected)
    {
        if (OperatingSystem.IsMacOS() && (held & HeldKeys.Control) != 0) held = held & ~HeldKeys.Control | HeldKeys.Command;
        Assert.Equal(expected, EditingKeys.Find(new KeyPress(sign, (KeyPlace)place, held, IsAgain: false)));
    }
}
