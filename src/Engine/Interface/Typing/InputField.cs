using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A text that the player types after a press on it, with caret, selection and clipboard. Return, the back key or a
/// press elsewhere end it; in a form, return leads to the next field.
/// </summary>
public class InputField : Control
{
    /// <summary>The longest time between the two presses of a double click.</summary>
    private const float DoubleClickTime = 0.35f;

    private readonly TextEditing editing = new();
    private readonly CaretPlaces places;
    private readonly CaretView caretView;
    private readonly FieldKeys keys;
    private bool focused;

    /// <summary>Where in the text the last press was, and its real time.</summary>
    private (int Place, double Time) lastPress = (0, double.NegativeInfinity);

    /// <summary>The real time at which the field got the focus.</summary>
    private double focusedAt = double.NegativeInfinity;

    public InputField()
    {
        places = new CaretPlaces(this, editing);
        caretView = new CaretView(this, places);
        keys = new FieldKeys(this, editing, places);
    }

    // ---- How it looks, and what it takes ----

    /// <summary>Shows the typed text.</summary>
    public TextView? Label { get; set; }

    /// <summary>Shown while there is no text.</summary>
    public SceneObject? Hint { get; set; }

    /// <summary>The hint stays until something is typed, also for a field that has the caret from the start.</summary>
    public bool KeepsHint { get; set; }

    /// <summary>Most characters; 0 is no limit.</summary>
    public int MaxLength { get; set; }

    public AllowedCharacters Allowed { get; set; }

    /// <summary>Shows a dot for each letter, and lets nobody copy it.</summary>
    public bool IsPassword { get; set; }

    /// <summary>
    /// The press that enters it selects all of it, and so does a double click: what is typed then takes the place of a
    /// value.
    /// </summary>
    internal bool SelectAllOnFocus { get; set; }

    /// <summary>Return begins a new line. The label should wrap.</summary>
    public bool Multiline { get; set; }

    // ---- Where the keys lead from here ----

    /// <summary>Where the Tab key leads, and return too if it presses no button.</summary>
    public InputField? Next { get; set; }

    /// <summary>What the Tab key does if there is no <see cref="Next"/>.</summary>
    internal Action? FocusNext { get; set; }

    /// <summary>What return presses, in the last field of a form.</summary>
    public Button? Confirm { get; set; }

    // ---- Who hears of it: templates name methods, and game code listens to the events ----

    /// <summary>Methods to call on a change; they may take the text or the field, and may set the text again.</summary>
    public List<MethodBinding> Change { get; set; } = [];

    /// <summary>Methods to call when the typing ends.</summary>
    public List<MethodBinding> End { get; set; } = [];

    public event Action<InputField>? Changed;

    public event Action<InputField>? Ended;

    // ---- Text and focus ----

    public bool IsFocused => focused && IsActiveAndEnabled;

    public string Text
    {
        get => editing.Text;
        set
        {
            var next = MaxLength > 0 ? TextEditing.Shorten(value, MaxLength) : value;
            if (next == editing.Text)
                return;
            editing.Set(next);
            ShowText();
            if (ReportsChanges)
                RaiseChanged();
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
        editing.Select(anchor: end, caret: SelectAllOnFocus ? 0 : end);
        Stage.Current.Service<InputService>().Focus(this);
    }

    protected override void OnCreate()
    {
        caretView.Prepare();
        ShowText();
    }

    protected internal override void OnFrame()
    {
        if (IsFocused)
            caretView.Show();
        else
            caretView.Hide();
    }

    protected override void OnDisable()
    {
        if (focused)
            Stage.Current.Service<InputService>().Focus(null);
    }

    // ---- Mouse and finger ----

    protected internal override void OnPress(Touch touch)
    {
        var place = places.IndexAt(touch);
        editing.MoveTo(place);
        // A hand that clicks twice may slip by a letter.
        var isSamePlace = Math.Abs(place - lastPress.Place) <= 1;
        var isDoubleClick = isSamePlace && IsRecent(lastPress.Time);
        // A press that enters the field gives it the focus before it comes here.
        var hasJustGotFocus = IsRecent(focusedAt);
        if (SelectAllOnFocus && (isDoubleClick || hasJustGotFocus))
            SelectWholeText();
        else if (isDoubleClick)
            editing.SelectWord();

        lastPress = (place, Clock.RealTime);
        caretView.Wake();

        static bool IsRecent(double time) => Clock.RealTime - time < DoubleClickTime;
    }

    /// <summary>
    /// The caret goes to the front, so that a long text does not shift and the next press lands where it is aimed.
    /// </summary>
    private void SelectWholeText() => editing.Select(anchor: editing.Text.Length, caret: 0);

    /// <summary>Across the text it selects; up and down belongs to the list around it.</summary>
    protected internal override bool TakesDrag(Vector2 way) => focused && MathF.Abs(way.X) > MathF.Abs(way.Y);

    protected internal override void OnDragStart(Touch touch)
    {
        // The press may have selected all of the text. A drag selects a part of it, from where it began.
        if (SelectAllOnFocus)
            editing.MoveTo(lastPress.Place);
    }

    protected internal override void OnDrag(Touch touch)
    {
        editing.SelectTo(places.IndexAt(touch));
        caretView.Wake();
    }

    // ---- Keys ----

    internal void Type(char letter) => keys.Type(letter);

    internal void Edit(EditKey key, bool select)
    {
        caretView.Wake();
        keys.Edit(key, select);
    }

    /// <summary>Shows what the player has made of the text, and tells of it.</summary>
    internal void ReplaceText(string text, int caret)
    {
        caretView.Wake();
        var before = editing.Text;
        // Listeners may look at the caret, and may set another text.
        editing.Set(text);
        editing.MoveTo(caret);
        if (text == before)
            return;
        ShowText();
        RaiseChanged();
    }

    private void RaiseChanged()
    {
        Listeners.Call(Changed, this);
        MethodBinding.CallAll(Change, this, editing.Text, this);
    }

    // ---- Focus and look ----

    internal void OnFocusGained()
    {
        focused = true;
        focusedAt = Clock.RealTime;
        caretView.Wake();
        ShowText();
    }

    internal void OnFocusLost()
    {
        focused = false;
        editing.MoveTo(editing.Caret);
        caretView.Hide();
        ShowText();
        Listeners.Call(Ended, this);
        MethodBinding.CallAll(End, this, editing.Text, this);
    }

    private void ShowText()
    {
        if (Label != null)
            Label.Text = IsPassword ? new string('•', editing.Text.Length) : editing.Text;
        if (Hint != null)
            Hint.SetActive(editing.Text.Length == 0 && (KeepsHint || !focused));
    }
}
