using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A long list of people with boxes to tick, and one box for all. What is new in it is ticked.</summary>
public sealed class TickList : Component
{
    private readonly List<Row> rows = [];
    private bool isTickingAll;

    private readonly record struct Row(string Key, Toggle Tick);

    /// <summary>Sleeps in the list and is copied for each line.</summary>
    public SceneObject? Line { get; set; }

    public Toggle? All { get; set; }

    /// <summary>Shown in place of an empty list.</summary>
    public SceneObject? Nobody { get; set; }

    /// <summary>Does something with all who are ticked: pale while nobody is, and gone without a list.</summary>
    public Button? Go { get; set; }

    public int Count => rows.Count;

    public IEnumerable<string> Ticked => rows.Where(row => row.Tick.IsOn).Select(row => row.Key);

    /// <summary>The list may still be on its way.</summary>
    protected override void OnStart() => AllowGo();

    /// <summary>Shows other people. Those who stay keep their tick.</summary>
    public void Fill<T>(IEnumerable<T> people, Func<T, string> keyOf, Action<SceneObject, T> write)
    {
        var unticked = rows.Where(row => !row.Tick.IsOn).Select(row => row.Key).ToHashSet();
        foreach (var row in rows) Destroy(row.Tick.Object);
        rows.Clear();
        foreach (var person in people)
        {
            var line = Line!.Copy(Line.Parent!);
            line.Name = $"{Line.Name}_{rows.Count}";
            write(line, person);
            var row = new Row(keyOf(person), line.Require<Toggle>());
            row.Tick.IsOn = !unticked.Contains(row.Key);
            line.SetActive(true);
            rows.Add(row);
        }

        if (Nobody != null) Nobody.SetActive(rows.Count == 0);
        if (All != null) All.Object.SetActive(rows.Count > 0);
        if (Go != null) Go.Object.SetActive(rows.Count > 0);
        ShowAll();
    }

    /// <summary>As long as the list is not filled anew.</summary>
    public SceneObject? LineOf(string key) => rows.Where(row => row.Key == key).Select(row => row.Tick.Object).FirstOrDefault();

    public void TickAll()
    {
        foreach (var row in rows) row.Tick.IsOn = true;
    }

    public void OnTick(Toggle tick)
    {
        if (!isTickingAll) ShowAll();
    }

    public void OnAll(Toggle all)
    {
        if (isTickingAll) return;
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.None);
        isTickingAll = true;
        foreach (var row in rows) row.Tick.IsOn = all.IsOn;
        isTickingAll = false;
        AllowGo();
    }

    private void AllowGo()
    {
        if (Go != null) Go.SetUsable(rows.Exists(row => row.Tick.IsOn));
    }

    private void ShowAll()
    {
        AllowGo();
        if (All == null) return;
        isTickingAll = true;
        All.IsOn = rows.TrueForAll(row => row.Tick.IsOn);
        isTickingAll = false;
    }
}
