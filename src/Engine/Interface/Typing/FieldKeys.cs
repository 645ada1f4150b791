namespace Pelloria.Engine;

/// <summary>What the keyboard does in the text field that has the focus.</summary>
internal sealed class FieldKeys(InputField field, TextEditing editing, CaretPlaces places)
{
    /// <summary>A typed letter, or '\b' for the key that deletes backward and '\r' for return.</summary>
    internal void Type(char letter)
    {
        switch (letter)
        {
            case '\b':
                Remove(forward: false);
                break;
            case '\r' or '\n':
                if (field.Multiline)
                    Insert("\n");
                else
                    HandleReturn();
                break;
            default:
                if (!char.IsControl(letter))
                    Insert(letter.ToString());
                break;
        }
    }

    /// <summary>
    /// Ends the form, or leads on in it. As long as its button can't be pressed, the player types on.
    /// </summary>
    private void HandleReturn()
    {
        var input = Stage.Current.Service<InputService>();
        if (field.Confirm is { IsActiveAndEnabled: true, Interactable: true } button)
        {
            input.Focus(null);
            button.OnClick();
        }
        else if (field.Confirm == null)
        {
            if (field.Next != null)
                field.Next.Focus();
            else
                input.Focus(null);
        }
    }

    /// <param name="key">What to do.</param>
    /// <param name="select">Keys that move the caret select all that lies between.</param>
    internal void Edit(EditKey key, bool select)
    {
        switch (key)
        {
            case EditKey.Delete:
                Remove(forward: true);
                break;
            case EditKey.NextField:
                if (field.Next != null)
                    field.Next.Focus();
                else
                    field.FocusNext?.Invoke();
                break;
            case EditKey.SelectAll:
                editing.Select(anchor: 0, caret: editing.Text.Length);
                break;
            case EditKey.Copy or EditKey.Cut:
                if (field.IsPassword || !editing.HasSelection)
                    return;
                Clipboard.Copy(editing.Selected);
                if (key == EditKey.Cut)
                    Insert("");
                break;
            case EditKey.Paste:
                var pasted = Clipboard.Paste().Replace("\r", "", StringComparison.Ordinal);
                Insert(field.Multiline ? pasted : pasted.Replace('\n', ' ').Trim());
                break;
            default:
                MoveCaret(key, select);
                break;
        }
    }

    private void MoveCaret(EditKey key, bool select)
    {
        if (select)
            editing.SelectTo(FindCaretTarget(key));
        // The arrows lead to the ends of a selection first.
        else if (editing.HasSelection && key == EditKey.Left)
            editing.MoveTo(editing.Start);
        else if (editing.HasSelection && key == EditKey.Right)
            editing.MoveTo(editing.End);
        else
            editing.MoveTo(FindCaretTarget(key));
    }

    private int FindCaretTarget(EditKey key) =>
        key switch
        {
            EditKey.Left => editing.LetterBefore(editing.Caret),
            EditKey.Right => editing.LetterAfter(editing.Caret),
            EditKey.WordLeft => editing.WordBefore(editing.Caret),
            EditKey.WordRight => editing.WordAfter(editing.Caret),
            EditKey.Up => places.IndexAbove(),
            EditKey.Down => places.IndexBelow(),
            EditKey.Home => places.StartOfLine(),
            _ => places.EndOfLine(),
        };

    /// <summary>Puts a text in the place of the selection. What the field does not take is left out.</summary>
    private void Insert(string typed)
    {
        var added = string.Concat(typed.Where(letter => field.Allowed.Allows(letter, field.Multiline)));
        var keptLength = editing.Text.Length - editing.Selected.Length;
        var room = field.MaxLength > 0 ? field.MaxLength - keptLength : int.MaxValue;
        if (added.Length > room)
            added = TextEditing.Shorten(added, room);
        var (text, caret) = editing.WithTyped(added);
        // Letters that would make a number unreadable are refused. What is cut out may leave anything.
        var mustBeNumber = field.Allowed == AllowedCharacters.Number && added.Length > 0;
        if (!mustBeNumber || AllowedText.IsNumberPrefix(text))
            field.ReplaceText(text, caret);
    }

    private void Remove(bool forward)
    {
        editing.SelectForRemoval(forward);
        var (text, caret) = editing.WithTyped("");
        field.ReplaceText(text, caret);
    }
}
