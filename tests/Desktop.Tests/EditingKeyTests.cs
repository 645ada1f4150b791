using Pelloria.Engine;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>Keys that edit a text, such as Ctrl+V, on keyboards of all languages.</summary>
public sealed class EditingKeyTests
{
    /// <summary>The key that has the V on an English keyboard. On a Russian one it has the letter м.</summary>
    private const int PlaceOfV = (int)Scancode.A + 'v' - 'a';

    [Theory]
    [InlineData('v', PlaceOfV, KeyModifiers.Control, EditKey.Paste)]
    [InlineData('м', PlaceOfV, KeyModifiers.Control, EditKey.Paste)]
    // On other Latin keyboards the V lies elsewhere, and its place has another sign.
    [InlineData('v', PlaceOfV + 3, KeyModifiers.Control, EditKey.Paste)]
    [InlineData('.', PlaceOfV, KeyModifiers.Control, null)]
    [InlineData('v', PlaceOfV, KeyModifiers.None, null)]
    [InlineData('v', PlaceOfV, KeyModifiers.Control | KeyModifiers.Alt, null)]
    [InlineData(0, (int)Scancode.Delete, KeyModifiers.Shift, EditKey.Cut)]
    [InlineData(0, (int)Scancode.Left, KeyModifiers.Control, EditKey.WordLeft)]
    internal void Commands_go_by_the_letter_and_by_the_place_where_it_is_not_latin(
        int sign,
        int place,
        KeyModifiers held,
        EditKey? expected
    )
    {
        if (OperatingSystem.IsMacOS() && (held & KeyModifiers.Control) != 0)
            held = held & ~KeyModifiers.Control | KeyModifiers.Command;
        Assert.Equal(expected, EditingKeys.Find(new KeyPress(sign, (Scancode)place, held, IsRepeat: false)));
    }
}
