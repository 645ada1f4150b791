using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A text that the player types after a press on it, with caret, selection and clipboard. Return, the back key or a
/// press elsewhere end it; in a form, return leads to the next field.
/// </summary>
public class InputField : Control
{
    /// <summary>The longest time between the two presses of a double click.</summary>
    private const float DoubleClick = 0.35f;

    private readonly TextEditing editing = new();
    private readonly CaretLook look;
    private bool focused;

    /// <summary>The place in the text and the real time of the last press on it.</summary>
    private int pressedPlace;
    private double pressedAt = double.NegativeInfinity;

    public InputField() => look = new CaretLook(this, editing);

    /// <summary>Shows the typed text.</summary>
    public TextView? Label { get; set; }

    /// <summary>Shown while there is no text.</summary>
    public SceneObject? Hint { get; set; }

    /// <summary>The hint stays until something is typed, also for a field that has the caret from the start.</summary>
    public bool KeepsHint { get; set; }

    /// <summary>Most characters; 0 is no limit.</summary>
    public int Limit { get; set; }

    public AllowedCharacters Takes { get; set; }

    /// <summary>Where the Tab key leads, and return too if it presses no button.</summary>
    public InputField? Next { get; set; }

    /// <summary>What the Tab key does if there is no <see cref="Next"/>.</summary>
    internal Action? FocusNext { get; set; }

    /// <summary>What return presses, in the last field of a form.</summary>
    public Button? Confirm { get; set; }

    /// <summary>Shows a dot for each letter, and lets nobody copy it.</summary>
    public bool Secret { get; set; }

    /// <summary>
    /// The press that enters it selects all of it, and so does a double click: what is typed then takes the place of a
    /// value.
    /// </summary>
    internal bool SelectsAll { get; set; }

    /// <summary>Return begins a new line. The label should wrap.</summary>
    public bool ManyLines { get; set; }

    /// <summary>Methods to call on a change; they may take the text or the field, and may set the text again.</summary>
    public List<MethodBinding> Change { get; set; } = [];

    /// <summary>Methods to call when the typing ends.</summary>
    public List<MethodBinding> End { get; set; } = [];

    public event Action<InputField>? Changed;

    public event Action<InputField>? Ended;

    public bool IsFocused => focused && IsActiveAndEnabled;

    public string Text
    {
        get => editing.Text;
        set
        {
            var next = Limit > 0 && value.Length > Limit ? Cut(value, Limit) : value;
            if (next == editing.Text)
                return;
            editing.Set(next);
            ShowText();
            if (!TellsChanges)
                return;
            Listeners.Call(Changed, this);
            MethodBinding.CallAll(Change, this, editing.Text, this);
        }
    }

    /// <summary>The part that is selected, by its first and last place in the text.</summary>
    public (int Start, int End) Selection => (editing.Start, editing.End);

    /// <summary>
    /// Begins the typing as a press on the field does; the caret stands behind the text, or all of it is selected.
    /// </summary>
    public void Focus()
    {
        var end = editing.Text.Length;
        editing.Select(anchor: end, caret: SelectsAll ? 0 : end);
        Stage.Current.Service<InputService>().Focus(this);
    }

    protected override void OnCreate()
    {
        look.Prepare();
        ShowText();
    }

    protected internal override void OnFrame()
    {
        if (IsFocused)
            look.Show();
        else
            look.Hide();
    }

    protected override void OnDisable()
    {
        if (focused)
            Stage.Current.Service<InputService>().Focus(null);
    }

    // ---- Mouse and finger ----

    protected internal override void OnPress(Touch touch)
    {
        pressedPlace = look.IndexAt(touch);
        editing.MoveTo(pressedPlace);
        if (Clock.Real - pressedAt < DoubleClick)
        {
            // The caret goes to the front, so that a long text does not shift and the next press lands where it is
            // aimed.
            if (SelectsAll)
                editing.Select(anchor: editing.Text.Length, caret: 0);
            else
                editing.SelectWord();
        }

        pressedAt = Clock.Real;
        look.Wake();
    }

    /// <summary>Across the text it selects; up and down belongs to the list around it.</summary>
    protected internal override bool TakesDrag(Vector2 way) => focused && MathF.Abs(way.X) > MathF.Abs(way.Y);

    protected internal override void OnDragStart(Touch touch)
    {
        if (SelectsAll)
            editing.MoveTo(pressedPlace);
    }

    protected internal override void OnDrag(Touch touch)
    {
        editing.SelectTo(look.IndexAt(touch));
        look.Wake();
    }

    // ---- Keys ----

    internal void Type(char letter)
    {
        switch (letter)
        {
            case '\b':
                Remove(forward: false);
                break;
            case '\r' or '\n' when !ManyLines:
                Return();
                break;
            case '\r':
                Insert("\n");
                break;
            default:
                if (!char.IsControl(letter) || letter == '\n')
                    Insert(letter.ToString());
                break;
        }
    }

    /// <summary>
    /// Ends the form, or leads on in it. As long as its button can't be pressed, the player types on.
    /// </summary>
    private void Return()
    {
        var input = Stage.Current.Service<InputService>();
        if (Confirm is { IsActiveAndEnabled: true, Interactable: true })
        {
            input.Focus(null);
            Confirm.OnClick();
        }
        else if (Confirm == null)
        {
            if (Next != null)
                Next.Focus();
            else
                input.Focus(null);
        }
    }

    /// <param name="key">What to do.</param>
    /// <param name="select">Keys that move the caret select all that lies between.</param>
    internal void Edit(EditKey key, bool select)
    {
        look.Wake();
        switch (key)
        {
            case EditKey.Delete:
                Remove(forward: true);
                break;
            case EditKey.NextField:
                if (Next != null)
                    Next.Focus();
                else
                    FocusNext?.Invoke();
                break;
            case EditKey.SelectAll:
                editing.Select(anchor: 0, caret: editing.Text.Length);
                break;
            case EditKey.Copy or EditKey.Cut:
                if (Secret || editing.Start == editing.End)
                    return;
                Clipboard.Copy(editing.Selected);
                if (key == EditKey.Cut)
                    Insert("");
                break;
            case EditKey.Paste:
                var pasted = Clipboard.Paste().Replace("\r", "", StringComparison.Ordinal);
                Insert(ManyLines ? pasted : pasted.Replace('\n', ' ').Trim());
                break;
            default:
                MoveCaret(key, select);
                break;
        }
    }

    private void MoveCaret(EditKey key, bool select)
    {
        var hasSelection = editing.Start != editing.End;
        if (select)
            editing.SelectTo(Target(key));
        // The arrows lead to the ends of a selection first.
        else if (hasSelection && key == EditKey.Left)
            editing.MoveTo(editing.Start);
        else if (hasSelection && key == EditKey.Right)
            editing.MoveTo(editing.End);
        else
            editing.MoveTo(Target(key));
    }

    private int Target(EditKey key) =>
        key switch
        {
            EditKey.Left => editing.LetterBefore(editing.Caret),
            EditKey.Right => editing.LetterAfter(editing.Caret),
            EditKey.WordLeft => editing.WordBefore(editing.Caret),
            EditKey.WordRight => editing.WordAfter(editing.Caret),
            EditKey.Up => look.IndexAbove(),
            EditKey.Down => look.IndexBelow(),
            EditKey.Home => look.StartOfLine(),
            _ => look.EndOfLine(),
        };

    private void Insert(string typed)
    {
        // Letters that do not fit here are left out; a pasted text keeps the rest.
        typed = string.Concat(typed.Where(letter => Takes.Allows(letter, ManyLines)));
        var keptLength = editing.Text.Length - editing.Selected.Length;
        var room = Limit > 0 ? Limit - keptLength : int.MaxValue;
        if (typed.Length > room)
            typed = room > 0 ? Cut(typed, room) : "";
        var (text, caret) = editing.WithTyped(typed);
        var isDamagedNumber = Takes == AllowedCharacters.Number && !AllowedText.IsNumberBegun(text);
        if (typed.Length == 0 || !isDamagedNumber)
            Replace(text, caret);
    }

    private void Remove(bool forward)
    {
        editing.SelectForRemoval(forward);
        var (text, caret) = editing.WithTyped("");
        Replace(text, caret);
    }

    private void Replace(string text, int caret)
    {
        look.Wake();
        var before = editing.Text;
        // Listeners may look at the caret, and may set another text.
        editing.Set(text);
        editing.MoveTo(caret);
        if (text == before)
            return;
        ShowText();
        Listeners.Call(Changed, this);
        MethodBinding.CallAll(Change, this, editing.Text, this);
    }

    /// <summary>Never leaves half a letter.</summary>
    private static string Cut(string value, int length) =>
        value[..(char.IsHighSurrogate(value[length - 1]) ? length - 1 : length)];

    // ---- Focus and look ----

    internal void OnFocusGained()
    {
        focused = true;
        // The press that enters the field counts as a double click.
        if (SelectsAll)
            pressedAt = Clock.Real;
        look.Wake();
        ShowText();
    }

    internal void OnFocusLost()
    {
        focused = false;
        editing.MoveTo(editing.Caret);
        look.Hide();
        ShowText();
        Listeners.Call(Ended, this);
        MethodBinding.CallAll(End, this, editing.Text, this);
    }

    private void ShowText()
    {
        if (Label != null)
            Label.Text = Secret ? new string('•', editing.Text.Length) : editing.Text;
        if (Hint != null)
            Hint.SetActive(editing.Text.Length == 0 && (KeepsHint || !focused));
    }
}
