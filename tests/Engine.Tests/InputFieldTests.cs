/*
 * Drives input fields with simulated touches, letters and editing keys, then checks their text,
 * selection, focus and the calls they make. Input is handed in first and takes effect when the
 * stage steps, so the tests step before they read a result. Several keys and letters may wait for
 * one step and are then handled in order. Most tests start from a field that already has the
 * focus, while the first one has to tap it.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Fields into which the player types: the caret, what is selected, and which characters they take.</summary>
public sealed class InputFieldTests : InterfaceTest
{
    [Fact]
    public void Typed_text_goes_to_the_pressed_field_until_it_is_left()
    {
        var back = 0;
        Touches.BackPressed += () => back++;
        var field = Element<InputField>("field", 0, 0);
        field.Label = Box("label", Vector2.Zero, Vector2.One, field.Object).Add<TextView>();
        field.Limit = 3;
        field.End = [new MethodBinding("", "OnName")];
        // No field has the focus yet, so this letter is lost.
        Input.Type('x');
        Tap(field.Object);
        // "ab" loses its "b" to the backspace, "c" and "d" fill the three places, and "e" finds
        // none left.
        foreach (var letter in "ab\bcde")
            Input.Type(letter);
        Stage.Step();
        Assert.Equal("acd", field.Text);
        Assert.StartsWith("acd", field.Label.Text);
        // Leaving the field uses up the back key: BackPressed stays silent, "z" goes nowhere, and
        // End is called once with the text.
        Input.Back();
        Input.Type('z');
        Stage.Step();
        Assert.Equal("acd", field.Text);
        Assert.Equal("acd", field.Label.Text);
        Assert.Equal(0, back);
        Assert.Equal(["name acd"], Calls);
        // The last letter is a pair of chars. Cutting at three would leave half of it, so the
        // whole pair is dropped.
        field.Text = "ab\ud83c\udf6c";
        Assert.Equal("ab", field.Text);
        Input.Back();
        Stage.Step();
        Assert.Equal(1, back);
    }

    /// <summary>
    /// Focusing after the text is set leaves the caret at its end. The drag test relies on the
    /// label's width of 90 and font size of 10.
    /// </summary>
    private InputField Field(string text = "")
    {
        var field = Element<InputField>("field", 0, 0);
        field.Label = Box("label", Vector2.Zero, new Vector2(90, 40), field.Object).Add<TextView>();
        (field.Label.FontSize, field.Label.Align) = (10, TextAlign.Left);
        field.Text = text;
        field.Focus();
        return field;
    }

    [Fact]
    public void Keys_move_the_caret_select_and_use_the_clipboard()
    {
        var field = Field("Ann Bee");
        // The keys go in before the letters, although the letters are the first argument.
        void Keys(string typed, params (EditKey Key, bool Select)[] keys)
        {
            foreach (var (key, select) in keys)
                Input.Edit(key, select);
            foreach (var letter in typed)
                Input.Type(letter);
            Stage.Step();
        }

        // The caret goes from 7 to 4, then to 3, just behind "Ann".
        Keys("a", (EditKey.WordLeft, false), (EditKey.Left, false));
        Assert.Equal("Anna Bee", field.Text);
        // From 5 to the end "Bee" is selected and cut; the backspace then takes the blank.
        Keys("\b", (EditKey.Right, false), (EditKey.End, true), (EditKey.Cut, false));
        Assert.Equal("Anna", field.Text);
        // Pasting at the start gives "BeeAnna" with the caret at 3, where Delete takes the "A".
        Keys("", (EditKey.Home, false), (EditKey.Paste, false), (EditKey.Delete, false));
        Assert.Equal("Beenna", field.Text);
        Assert.Equal((3, 3), field.Selection);
        Keys("x", (EditKey.SelectAll, false));
        Assert.Equal("x", field.Text);
        // A letter with an accent of its own, and one of two characters.
        field.Text = "e\u0301\ud83c\udf6c";
        Keys("\b", (EditKey.End, false));
        Assert.Equal("e\u0301", field.Text);
        Keys("\b");
        Assert.Equal("", field.Text);
    }

    [Fact]
    public void Return_leaves_a_field_and_presses_the_button_of_its_form()
    {
        var field = Field("Ann");
        field.Confirm = Element<Button>("save", 0, 300);
        field.Confirm.Click = [new MethodBinding("", "OnClose")];
        Input.Type('\r');
        Stage.Step();
        Assert.False(field.IsFocused);
        Assert.Equal(["close save"], Calls);
        // A button that can't be pressed keeps the focus in the field, and Calls still holds just
        // the first click.
        field.Confirm.Interactable = false;
        field.Focus();
        Input.Type('\r');
        Stage.Step();
        Assert.Single(Calls);
        Assert.True(field.IsFocused);
    }

    [Fact]
    public void Return_leads_through_a_form_to_its_button()
    {
        var (first, last) = (Field("Ann"), Element<InputField>("last", 0, 200));
        (first.Next, last.Next, last.Confirm) = (last, first, Element<Button>("send", 0, 300));
        last.Confirm.Click = [new MethodBinding("", "OnClose")];
        last.Confirm.Interactable = false;
        last.Changed += _ => last.Confirm.Interactable = last.Text.Length > 1;
        // "a" completes "Anna" and Return moves on to the last field. With "b" alone the button is
        // still off, so the second Return stays there, although Next names the first field. "c"
        // makes two letters, Changed switches the button on, and the third Return presses it.
        foreach (var letter in "a\rb\rc\r")
            Input.Type(letter);
        Stage.Step();
        Assert.Equal("Anna", first.Text);
        Assert.Equal("bc", last.Text);
        Assert.False(last.IsFocused);
        Assert.Equal(["close send"], Calls);
    }

    [Fact]
    public void A_press_places_the_caret_and_a_drag_selects()
    {
        var field = Field("abcdefgh");
        // Gives the pixel behind so many letters: -45 is the left edge of the centred label, and a
        // letter is 5.2 wide.
        Vector2 At(float letters) =>
            Stage.View.ToPixel(new Vector2(field.Label!.Object.ToWorld(new Vector3(-45 + letters * 5.2f, 0, 0)).X, 0));
        Drag(At(2.1f), At(5.1f));
        Assert.Equal((2, 5), field.Selection);
        Input.Type('-');
        Stage.Step();
        Assert.Equal("ab-fgh", field.Text);
        // A text longer than its field follows the caret.
        field.Text = new string('m', 30);
        Input.Edit(EditKey.End);
        Stage.Run(0.1f);
        // Thirty letters take 156, so the label moves by 90 - 156 = -66 to show the end.
        Assert.Equal(-30 * 5.2f + 90, field.Label!.Shift.X, 1f);
    }

    [Theory]
    [InlineData(AllowedCharacters.Digits, "1a-2.3", "123")]
    [InlineData(AllowedCharacters.Number, "-1a.5.2-", "-1.52")]
    [InlineData(AllowedCharacters.LettersAndDigits, "Zoë 1!", "Zoë1")]
    [InlineData(AllowedCharacters.Address, "jü b@c.de", "jüb@c.de")]
    public void A_field_takes_only_its_letters(AllowedCharacters takes, string typed, string expected)
    {
        var field = Field();
        (field.Takes, field.Secret) = (takes, true);
        // For Number, a minus counts at the start alone and the second point is refused, so
        // "-1a.5.2-" becomes "-1.52".
        foreach (var letter in typed)
            Input.Type(letter);
        Stage.Step();
        Assert.Equal(expected, field.Text);
        Assert.Equal(new string('•', expected.Length), field.Label!.Text);
        // Emptied so that the pasted text is judged by itself.
        field.Text = "";
        Clipboard.Copy(typed);
        Input.Edit(EditKey.Paste);
        Stage.Step();
        if (takes != AllowedCharacters.Number)
            Assert.Equal(expected, field.Text);
    }
}
