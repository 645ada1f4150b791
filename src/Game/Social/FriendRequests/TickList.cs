using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A list of friends, or of their messages, from which the player chooses: a box to tick for each, and one for all. A
/// button below then does something with all who are ticked. Who is new in the list is ticked.
/// </summary>
public sealed class TickList : Component
{
    private readonly List<Row> rows = [];

    /// <summary>The list sets boxes itself: they report that like a tap, which must be ignored.</summary>
    private bool isSettingBoxes;

    /// <param name="Key">Tells the people of a list apart.</param>
    /// <param name="Tick">The box. Its object is the whole line.</param>
    private readonly record struct Row(string Key, Toggle Tick);

    /// <summary>Hidden in the list, and copied for each person.</summary>
    public SceneObject? LineTemplate { get; set; }

    /// <summary>The box for all.</summary>
    public Toggle? AllBox { get; set; }

    /// <summary>Shown in place of an empty list.</summary>
    public SceneObject? EmptyNotice { get; set; }

    /// <summary>
    /// The button that does something with all who are ticked. It is pale while nobody is, and hidden if the list is
    /// empty.
    /// </summary>
    public Button? ActionButton { get; set; }

    public int Count => rows.Count;

    /// <summary>The keys of all who are ticked.</summary>
    public IEnumerable<string> Ticked => rows.Where(row => row.Tick.IsOn).Select(row => row.Key);

    /// <summary>The button is pale until the list comes.</summary>
    protected override void OnStart() => EnableButtonIfAnyTicked();

    /// <summary>Shows these people in place of those before. Who was there and not ticked stays so.</summary>
    /// <param name="write">Writes a person into their line.</param>
    public void Fill<T>(IEnumerable<T> people, Func<T, string> keyOf, Action<SceneObject, T> write)
    {
        var unticked = rows.Where(row => !row.Tick.IsOn).Select(row => row.Key).ToHashSet();
        foreach (var row in rows)
            Destroy(row.Tick.Object);
        rows.Clear();
        foreach (var person in people)
        {
            var line = LineTemplate!.Copy(LineTemplate.Parent!);
            line.Name = $"{LineTemplate.Name}_{rows.Count}";
            write(line, person);
            var row = new Row(keyOf(person), line.Require<Toggle>());
            row.Tick.IsOn = !unticked.Contains(row.Key);
            line.SetActive(true);
            rows.Add(row);
        }

        if (EmptyNotice != null)
            EmptyNotice.SetActive(rows.Count == 0);
        if (AllBox != null)
            AllBox.Object.SetActive(rows.Count > 0);
        if (ActionButton != null)
            ActionButton.Object.SetActive(rows.Count > 0);
        UpdateAllBoxAndButton();
    }

    /// <summary>
    /// The line of a person; null if they are not in the list. It goes as soon as the list is filled anew.
    /// </summary>
    public SceneObject? LineOf(string key) =>
        rows.Where(row => row.Key == key).Select(row => row.Tick.Object).FirstOrDefault();

    /// <summary>The boxes report it like taps, and so the one for all follows.</summary>
    public void TickAll()
    {
        foreach (var row in rows)
            row.Tick.IsOn = true;
    }

    public void OnTick(Toggle tick)
    {
        if (!isSettingBoxes)
            UpdateAllBoxAndButton();
    }

    public void OnAll(Toggle all)
    {
        if (isSettingBoxes)
            return;
        GameUIController.Instance.PlayTapSound();
        isSettingBoxes = true;
        foreach (var row in rows)
            row.Tick.IsOn = all.IsOn;
        isSettingBoxes = false;
        EnableButtonIfAnyTicked();
    }

    private void EnableButtonIfAnyTicked()
    {
        if (ActionButton != null)
            ActionButton.SetUsable(rows.Exists(row => row.Tick.IsOn));
    }

    private void UpdateAllBoxAndButton()
    {
        EnableButtonIfAnyTicked();
        if (AllBox == null)
            return;
        isSettingBoxes = true;
        AllBox.IsOn = rows.TrueForAll(row => row.Tick.IsOn);
        isSettingBoxes = false;
    }
}
