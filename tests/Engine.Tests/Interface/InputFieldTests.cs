using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Fields into which the player types: the caret, what is selected, and which characters they take.</summary>
public sealed class InputFieldTests : InterfaceTest
{
    [Fact]
    public void Typed_text_goes_to_the_pressed_field_until_it_is_left()
    {
        var timesBack = 0;
        Touches.BackPressed += () => timesBack++;
        var field = Element<InputField>("field", 0, 0);
        field.Label = Box("label", Vector2.Zero, Vector2.One, field.Object).Add<TextView>();
        field.MaxLength = 3;
        field.End = [new MethodBinding("", "OnName")];

        // The first letter comes too early. The field takes three: "b" is deleted again, and "e" is one too many.
        Input.Type('x');
        Tap(field.Object);
        foreach (var letter in "ab\bcde")
            Input.Type(letter);
        Stage.Step();
        Assert.Equal("acd", field.Text);
        Assert.StartsWith("acd", field.Label.Text);

        // The back key leaves the field, and goes nowhere else.
        Input.Back();
        Input.Type('z');
        Stage.Step();
        Assert.Equal("acd", field.Text);
        Assert.Equal("acd", field.Label.Text);
        Assert.Equal(0, timesBack);
        Assert.Equal(["name acd"], Calls);

        // No letter of two characters is cut in half.
        field.Text = "ab\ud83c\udf6c";
        Assert.Equal("ab", field.Text);

        // Now the back key is for the game.
        Input.Back();
        Stage.Step();
        Assert.Equal(1, timesBack);
    }

    /// <summary>Makes a field with this text, as if it had been pressed.</summary>
    private InputField Field(string text = "")
    {
        var field = Element<InputField>("field", 0, 0);
        field.Label = Box("label", Vector2.Zero, new Vector2(90, 40), field.Object).Add<TextView>();
        field.Label.FontSize = 10;
        field.Label.Align = TextAlign.Left;
        field.Text = text;
        field.Focus();
        return field;
    }

    [Fact]
    public void Keys_move_the_caret_select_and_use_the_clipboard()
    {
        var field = Field("Ann Bee");
        Press(EditKey.WordLeft, EditKey.Left);
        Type("a");
        Assert.Equal("Anna Bee", field.Text);

        // The second name is cut out, and the blank before it deleted.
        Press(EditKey.Right);
        Input.Edit(EditKey.End, select: true);
        Press(EditKey.Cut);
        Type("\b");
        Assert.Equal("Anna", field.Text);

        // It comes to the beginning, in place of the first letter. The caret stands behind it.
        Press(EditKey.Home, EditKey.Paste, EditKey.Delete);
        Stage.Step();
        Assert.Equal("Beenna", field.Text);
        Assert.Equal((3, 3), field.Selection);

        Press(EditKey.SelectAll);
        Type("x");
        Assert.Equal("x", field.Text);

        // A letter with an accent of its own, and one of two characters, are deleted as a whole.
        field.Text = "e\u0301\ud83c\udf6c";
        Press(EditKey.End);
        Type("\b");
        Assert.Equal("e\u0301", field.Text);
        Type("\b");
        Assert.Equal("", field.Text);

        void Press(params EditKey[] keys)
        {
            foreach (var key in keys)
                Input.Edit(key);
        }

        void Type(string letters)
        {
            foreach (var letter in letters)
                Input.Type(letter);
            Stage.Step();
        }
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

        // While the button can't be pressed, the player stays in the field.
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
        var first = Field("Ann");
        var last = Element<InputField>("last", 0, 200);
        first.Next = last;
        last.Next = first;
        last.Confirm = Element<Button>("send", 0, 300);
        last.Confirm.Click = [new MethodBinding("", "OnClose")];
        last.Confirm.Interactable = false;
        last.Changed += _ => last.Confirm.Interactable = last.Text.Length > 1;

        // The form can be sent once the last field has two letters. Before that, Return leads back to the first one.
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
        const float fieldWidth = 90,
            letterWidth = 5.2f;
        var field = Field("abcdefgh");
        // From behind the second letter to behind the fifth.
        Drag(PixelBehind(2.1f), PixelBehind(5.1f));
        Assert.Equal((2, 5), field.Selection);
        Input.Type('-');
        Stage.Step();
        Assert.Equal("ab-fgh", field.Text);

        // A text longer than its field follows the caret.
        field.Text = new string('m', 30);
        Input.Edit(EditKey.End);
        Stage.Run(0.1f);
        Assert.Equal(fieldWidth - 30 * letterWidth, field.Label!.Offset.X, 1f);

        Vector2 PixelBehind(float letters)
        {
            var place = new Vector3(-fieldWidth / 2 + letters * letterWidth, 0, 0);
            return Stage.View.ToPixel(new Vector2(field.Label!.Object.ToWorld(place).X, 0));
        }
    }

    [Theory]
    [InlineData(AllowedCharacters.Digits, "1a-2.3", "123")]
    [InlineData(AllowedCharacters.Number, "-1a.5.2-", "-1.52")]
    [InlineData(AllowedCharacters.LettersAndDigits, "Zoë 1!", "Zoë1")]
    [InlineData(AllowedCharacters.Address, "jü b@c.de", "jüb@c.de")]
    public void A_field_takes_only_its_letters(AllowedCharacters takes, string typed, string expected)
    {
        var field = Field();
        field.Allowed = takes;
        field.IsPassword = true;
        foreach (var letter in typed)
            Input.Type(letter);
        Stage.Step();
        Assert.Equal(expected, field.Text);
        Assert.Equal(new string('•', expected.Length), field.Label!.Text);

        // What is pasted loses the same letters. If a number has a second point even then, none of it is taken.
        field.Text = "";
        Clipboard.Copy(typed);
        Input.Edit(EditKey.Paste);
        Stage.Step();
        Assert.Equal(takes == AllowedCharacters.Number ? "" : expected, field.Text);
    }
}
