namespace Pelloria.Engine;

/// <summary>
/// A choice from a list that hangs down from the element while it is open. The list is a child that is normally hidden;
/// it is filled with copies of its row, a button with a text. A press elsewhere or the back key closes it.
/// </summary>
public class DropDown : Pressable
{
    private readonly List<SceneObject> rows = [];
    private List<string> options = [];
    private int value;

    /// <summary>Shows the chosen option.</summary>
    public TextView? Caption { get; set; }

    public SceneObject? List { get; set; }

    public SceneObject? Row { get; set; }

    /// <summary>Methods to call when another option is chosen; they may take its number or the element.</summary>
    public List<MethodBinding> Change { get; set; } = [];

    public event Action<DropDown>? Changed;

    public List<string> Options
    {
        get => options;
        set
        {
            options = value;
            ShowCaption();
        }
    }

    /// <summary>The number of the chosen option, from 0. A change made in code is told too.</summary>
    public int Value
    {
        get => value;
        set
        {
            var next = Math.Clamp(value, 0, Math.Max(options.Count - 1, 0));
            if (next == this.value)
                return;
            this.value = next;
            ShowCaption();
            if (!ReportsChanges)
                return;
            Listeners.Call(Changed, this);
            MethodBinding.CallAll(Change, from: this, this.value, this);
        }
    }

    public bool IsOpen => List != null && List.ActiveSelf;

    /// <summary>After options were added or texts changed.</summary>
    public void ShowCaption()
    {
        if (Caption != null)
            Caption.Text = value < options.Count ? options[value] : "";
    }

    public void Open()
    {
        if (List == null || Row == null || IsOpen)
            return;
        List.SetActive(true);
        Row.SetActive(false);
        for (var option = 0; option < options.Count; option++)
            rows.Add(MakeRow(Row, option));
        Stage.Current.Service<InputService>().OpenDropDown = this;
    }

    private SceneObject MakeRow(SceneObject sample, int option)
    {
        var row = sample.Copy(sample.Parent, active: true);
        row.Name = $"option-{option}";
        if (row.GetInChildren<TextView>() is { } text)
            text.Text = options[option];
        if (row.Get<Button>() is { } button)
            button.Clicked += _ => Choose(option);
        return row;
    }

    public void Close()
    {
        var input = Stage.Current.Service<InputService>();
        if (input.OpenDropDown == this)
            input.OpenDropDown = null;
        foreach (var row in rows)
            Destroy(row);
        rows.Clear();
        if (List != null)
            List.SetActive(false);
    }

    protected override void OnCreate() => ShowCaption();

    protected internal override void OnClick() => Open();

    protected override void OnDisable()
    {
        base.OnDisable();
        if (IsOpen)
            Close();
    }

    /// <summary>Whether an object belongs to the open list.</summary>
    internal bool Contains(SceneObject? hit)
    {
        for (var above = hit; above is not null; above = above.Parent)
            if (above == List)
                return true;
        return false;
    }

    private void Choose(int option)
    {
        Close();
        Value = option;
    }
}
