using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window for makers of levels, in which they choose a level in any of its forms, and play or edit it. It stays open
/// over a running level.
/// <para>What is picked from the lists is in <see cref="EditedLevel"/> at once. The typed name and the fields of events
/// are only taken over when a button is pressed.</para>
/// </summary>
public sealed class LevelSelector : Component
{
    /// <summary>
    /// What the entries of <see cref="FormDropDown"/> stand for, in its order: "Normal", "Easiest" and so on. These are
    /// values of <see cref="EditedLevel.Form"/>.
    /// </summary>
    private static readonly string[] Forms = ["", "_SPL", "_SP", "_MP", "_1", "_H", "_M", EditedLevel.EventForm];

    // ---- Set by the template "LevelSelector" ----

    public InputField? LevelInput { get; set; }

    public DropDown? FormDropDown { get; set; }

    public DropDown? VersionDropDown { get; set; }

    public SceneObject? EventFields { get; set; }

    public Toggle? FiveLevelsToggle { get; set; }

    public Toggle? TenLevelsToggle { get; set; }

    public InputField? EventSetInput { get; set; }

    public InputField? EventTierInput { get; set; }

    public int MaxLevel { get; set; } = 10000;

    /// <summary>Seconds after each press that starts a level in which no other one does.</summary>
    private const float StartPause = 0.5f;

    /// <summary>False during <see cref="StartPause"/>.</summary>
    private bool canStartLevel = true;

    private EventChoiceFields EventChoice =>
        new(FiveLevelsToggle!, TenLevelsToggle!, EventSetInput!, EventTierInput!, VersionDropDown!);

    // ---- The fields ----

    protected override void OnEnable()
    {
        var form = Array.IndexOf(Forms, EditedLevel.Form);
        if (form >= 0)
            FormDropDown!.Value = form;
        ShowEventChoice();
        LevelInput!.Text = EditedLevel.NameOrNumber;
    }

    private void ShowEventChoice()
    {
        EventFields!.SetActive(EditedLevel.Form == EditedLevel.EventForm);
        // The fields are filled even if they are hidden: "Play" takes over what stands in them, whatever the form is.
        EventChoice.Show(EditedLevel.Event);
    }

    public void OnDropDownValueChanged(int index)
    {
        EditedLevel.ChooseForm(Forms[Math.Clamp(index, 0, Forms.Length - 1)]);
        ShowEventChoice();
    }

    public void OnVersionDropDownValueChanged(int version) =>
        EditedLevel.ChooseEvent(EditedLevel.Event with { Version = version });

    public void OnEventTypeChanged(Toggle toggle) => EventChoice.OnSizeChanged(toggle);

    /// <summary>Somebody types: a name that begins with a number makes that the current level.</summary>
    public void OnInputValueChanged()
    {
        if (int.TryParse(LevelInput!.Text.Trim().Split('_')[0], CultureInfo.InvariantCulture, out var level))
            UserProfile.SetCurrentLevel(level);
    }

    // ---- The buttons ----

    private static bool IsOnMap => ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    /// <summary>
    /// Whether the chosen level can begin in place of the running one. A lesson is to be seen to its end.
    /// </summary>
    private static bool CanReplaceLevel => ChosenLevelStart.CanReplaceLevel && !LevelScreen.Instance!.IsHelpOpen;

    public void OnPreviousButtonPressed() => GoToNeighbour(step: -1);

    public void OnNextButtonPressed() => GoToNeighbour(step: 1);

    /// <summary>On the map the level is only chosen; in a running level it also begins.</summary>
    /// <param name="step">1 for the next level, -1 for the one before.</param>
    private void GoToNeighbour(int step)
    {
        if (IsOnMap)
        {
            ChooseNeighbour(step);
        }
        else if (TryTakeStart() && CanReplaceLevel)
        {
            ChooseNeighbour(step);
            ChosenLevelStart.ReplaceLevel();
        }
    }

    /// <summary>Chooses the next level, or the one before, in its usual form.</summary>
    private void ChooseNeighbour(int step)
    {
        var name = EditedLevel.Name.Length > 0 ? EditedLevel.Name : LevelInput!.Text;
        var number = EditedLevel.NumberIn(name, orElse: 0) + step;
        EditedLevel.Choose(TypedText.Text(Math.Clamp(number, 1, MaxLevel)));
        LevelInput!.Text = EditedLevel.Name;
    }

    public void OnPlayButtonPressed()
    {
        EditedLevel.ChooseEvent(EventChoice.Typed);
        if (!TryTakeStart())
            return;

        EditedLevel.Choose(LevelInput!.Text);
        if (IsOnMap)
        {
            ChosenLevelStart.OpenFromMap();
            Destroy(Object);
        }
        else if (ScreenStack.Instance.PeekScreenName() == ScreenNames.Level && CanReplaceLevel)
        {
            ChosenLevelStart.ReplaceLevel();
        }

        // A film shows the level without any tools.
        if (FilmMode.IsOn)
            CreatorTab.Hide();
    }

    /// <summary>
    /// Lets a press start a level, and then no other one for a while: a second start would meet a level of which only
    /// half is there.
    /// </summary>
    /// <returns>Whether this press may start a level.</returns>
    private bool TryTakeStart()
    {
        if (!canStartLevel)
            return false;
        canStartLevel = false;
        CallLater(nameof(AllowStart), StartPause);
        return true;
    }

    private void AllowStart() => canStartLevel = true;

    public void OnEditButtonPressed()
    {
        // The editor knows levels by their whole names, with the form.
        var name = LevelInput!.Text;
        if (EditedLevel.Form == EditedLevel.EventForm)
            name += EventChoice.Typed.Ending;
        else if (!name.Contains('_'))
            name += EditedLevel.Form;
        EditedLevel.SetNameOnly(name);
        Scenes.Load("GameEditor");
    }

    public void OnCloseButtonPressed() => Destroy(Object);
}
