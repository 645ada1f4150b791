using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Takes what the window, a script or a test feeds in, and hands it out at the input's turn in the step: first to
/// interface elements, then to the listeners of <see cref="Touches"/>.
/// </summary>
public sealed class InputService : StageService
{
    /// <summary>Pointer number of the mouse; fingers have others.</summary>
    public const int Mouse = -1;

    private readonly InputQueue queue = new();
    private readonly HeldPointers pointers = new();
    private InputRouter elements = null!;
    private bool interfaceEnabled = true;

    /// <summary>A press that no interface element has taken.</summary>
    public event Action<Touch>? Down;

    public event Action<Touch>? Moved;

    /// <summary>The end of such a press, also if it was cut short.</summary>
    public event Action<Touch>? Up;

    /// <summary>A finger or mouse button has been lifted, also from an interface element.</summary>
    public event Action<Touch>? Lifted;

    /// <summary>Notches of the wheel while the control key is held: above 0 zooms in, below 0 zooms out.</summary>
    public event Action<float>? Zoomed;

    public event Action? BackPressed;

    /// <summary>
    /// Off: buttons and other elements get nothing, and presses on them go to the listeners like any other. Nothing can
    /// be zoomed then.
    /// </summary>
    public bool InterfaceEnabled
    {
        get => interfaceEnabled;
        set
        {
            interfaceEnabled = value;
            if (!value)
                elements.CancelAll();
        }
    }

    /// <summary>Off: while one pointer is down, further ones are not seen.</summary>
    public bool MultiTouch
    {
        get => pointers.MultiTouch;
        set => pointers.MultiTouch = value;
    }

    /// <summary>The object of the element that was pressed last.</summary>
    public SceneObject? LastPressed => elements.LastPressed;

    /// <summary>Plays by itself while it is set.</summary>
    public InputScript? Script { get; set; }

    internal IReadOnlyList<Touch> Held => pointers.All;

    internal void Focus(InputField? field) => elements.Typing.Set(field);

    internal DropDown? OpenDropDown
    {
        get => elements.OpenDropDown;
        set => elements.OpenDropDown = value;
    }

    protected internal override void OnAttach() => elements = new InputRouter(Stage);

    // ---- Fed by the window ----

    public void Press(int pointer, Vector2 pixel) => queue.Add(new InputEvent(InputKind.Press, pointer, pixel));

    public void Move(int pointer, Vector2 pixel) => queue.Add(new InputEvent(InputKind.Move, pointer, pixel));

    public void Release(int pointer, Vector2 pixel) => queue.Add(new InputEvent(InputKind.Release, pointer, pixel));

    public void Wheel(Vector2 pixel, float notches) =>
        queue.Add(new InputEvent(InputKind.Wheel, Mouse, pixel) { Notches = notches });

    public void Zoom(float notches) => queue.Add(new InputEvent(InputKind.Zoom) { Notches = notches });

    public void Back() => queue.Add(new InputEvent(InputKind.Back));

    /// <summary>A typed character; backspace and return come as '\b' and '\r'.</summary>
    public void Type(char letter) => queue.Add(new InputEvent(InputKind.Text) { Letter = letter });

    /// <summary>A key that moves or edits in the text field that has the focus.</summary>
    public void Edit(EditKey key, bool select = false) =>
        queue.Add(new InputEvent(InputKind.Edit) { Key = key, IsSelecting = select });

    // ---- Handing out ----

    /// <summary>What happens to the pointers while the window is away is not seen: their presses end here.</summary>
    protected internal override void OnPause(bool paused)
    {
        if (!paused)
            return;
        queue.Clear();
        foreach (var touch in pointers.All)
            queue.Add(new InputEvent(InputKind.Cancel, touch.Pointer, touch.Position));
    }

    protected internal override void OnInput()
    {
        Script?.Step();
        queue.BeginStep();
        while (queue.TryDequeue(out var next))
        {
            try
            {
                Handle(next);
            }
            catch (Exception e)
            {
                Log.Fault(e, $"Input {next.Kind}");
            }
        }
    }

    private void Handle(InputEvent next)
    {
        switch (next.Kind)
        {
            case InputKind.Press:
                HandlePress(next);
                break;
            case InputKind.Move:
                HandleMove(next);
                break;
            case InputKind.Release or InputKind.Cancel:
                HandleRelease(next);
                break;
            case InputKind.Wheel:
                if (interfaceEnabled)
                    elements.Wheel(next.Position, next.Notches);
                break;
            case InputKind.Zoom:
                if (interfaceEnabled)
                    Listeners.Call(Zoomed, next.Notches);
                break;
            case InputKind.Back:
                if (!elements.TryHandleBackKey())
                    Listeners.Call(BackPressed);
                break;
            case InputKind.Text:
                if (interfaceEnabled)
                    elements.Typing.Type(next.Letter);
                break;
            case InputKind.Edit:
                if (interfaceEnabled)
                    elements.Typing.Edit(next.Key, next.IsSelecting);
                break;
        }
    }

    private void HandlePress(InputEvent next)
    {
        if (pointers.Press(next, Stage.RealTime) is not { } touch)
            return;
        var isTaken = interfaceEnabled && elements.Press(touch);
        if (!isTaken)
            Listeners.Call(Down, touch);
    }

    private void HandleMove(InputEvent next)
    {
        if (pointers.Move(next) is { } touch && !elements.Move(touch))
            Listeners.Call(Moved, touch);
    }

    private void HandleRelease(InputEvent next)
    {
        if (pointers.Release(next) is not { } touch)
            return;
        if (!elements.Release(touch))
            Listeners.Call(Up, touch);
        if (next.Kind == InputKind.Release)
            Listeners.Call(Lifted, touch);
    }
}
