namespace Pelloria.Engine;

/// <summary>A switch. A change made in code is told like one made by the player.</summary>
public class Toggle : Pressable
{
    private bool isOn;

    /// <summary>Shown while the switch is on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Methods to call on a change; they may take the toggle, its new state or its object.</summary>
    public List<MethodBinding> Change { get; set; } = [];

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            isOn = value;
            ShowMark();
            if (!ReportsChanges)
                return;
            Listeners.Call(Changed, this);
            MethodBinding.CallAll(Change, from: this, this, isOn, Object);
        }
    }

    public event Action<Toggle>? Changed;

    protected override void OnCreate() => ShowMark();

    protected internal override void OnClick() => IsOn = !IsOn;

    private void ShowMark()
    {
        if (Mark != null)
            Mark.SetActive(isOn);
    }
}
