namespace Pelloria.Engine;

/// <summary>A line that the player types into after a press on it. Return, the back key or a press elsewhere end it.</summary>
public class InputField : Control
{
    private const float CaretPeriod = 0.5f;

    private string text = "";
    private bool focused;
    private bool caretShown;

    /// <summary>Shows the typed text.</summary>
    public TextView? Label { get; set; }

    /// <summary>Shown while there is no text.</summary>
    public SceneObject? Hint { get; set; }

    /// <summary>Most characters; 0 is no limit.</summary>
    public int Limit { get; set; }

    /// <summary>Methods to call on a change; they may take the text or the field, and may set the text again.</summary>
    public List<MethodBinding> Change { get; set; } = [];

    /// <summary>Methods to call when the typing ends.</summary>
    public List<MethodBinding> End { get; set; } = [];

    public event Action<InputField>? Changed;

    public event Action<InputField>? Ended;

    public bool IsFocused => focused && IsActiveAndEnabled;

    public string Text
    {
        get => text;
        set
        {
            var next = Limit > 0 && value.Length > Limit ? Cut(value, Limit) : value;
            if (next == text) return;
            text = next;
            ShowText();
            if (!TellsChanges) return;
            Listeners.Call(Changed, this);
            MethodBinding.CallAll(Change, this, text, this);
        }
    }

    /// <summary>Begins the typing as a press on the field does.</summary>
    public void Focus() => Stage.Current.Service<InputService>().Focus(this);

    protected override void OnCreate() => ShowText();

    protected internal override void OnFrame()
    {
        var shown = focused && Clock.Real % (CaretPeriod * 2) < CaretPeriod;
        if (shown == caretShown) return;
        caretShown = shown;
        ShowText();
    }

    protected override void OnDisable()
    {
        if (focused) Stage.Current.Service<InputService>().Focus(null);
    }

    internal void Type(char letter)
    {
        switch (letter)
        {
            case '\b':
                // A letter beyond the basic plane is two characters.
                if (text.Length > 0) Text = text[..^(text.Length > 1 && char.IsLowSurrogate(text[^1]) ? 2 : 1)];
                break;
            case '\r' or '\n':
                Stage.Current.Service<InputService>().Focus(null);
                break;
            default:
                if (!char.IsControl(letter)) Text += letter;
                break;
        }
    }

    internal void OnFocusGained() => focused = true;

    internal void OnFocusLost()
    {
        focused = false;
        caretShown = false;
        ShowText();
        Listeners.Call(Ended, this);
        MethodBinding.CallAll(End, this, text, this);
    }

    /// <summary>Never leaves half a letter.</summary>
    private static string Cut(string value, int length) => value[..(char.IsHighSurrogate(value[length - 1]) ? length - 1 : length)];

    private void ShowText()
    {
        if (Label != null) Label.Text = caretShown ? text + "|" : text;
        if (Hint != null) Hint.SetActive(text.Length == 0 && !focused);
    }
}
