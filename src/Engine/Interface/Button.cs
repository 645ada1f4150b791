namespace Pelloria.Engine;

public class Button : Pressable
{
    /// <summary>Methods to call on a click; they may take the button or its object.</summary>
    public List<MethodBinding> Click { get; set; } = [];

    /// <summary>Methods to call when the button goes down.</summary>
    public List<MethodBinding> Press { get; set; } = [];

    /// <summary>Methods to call when it comes up again, for whatever reason.</summary>
    public List<MethodBinding> Release { get; set; } = [];

    public event Action<Button>? Clicked;

    protected internal override void OnClick()
    {
        Listeners.Call(Clicked, this);
        MethodBinding.CallAll(Click, from: this, this, Object);
    }

    protected override void OnPressedChanged() =>
        MethodBinding.CallAll(IsPressed ? Press : Release, from: this, this, Object);
}
