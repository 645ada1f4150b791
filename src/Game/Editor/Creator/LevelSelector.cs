using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window for makers of levels, in which they choose a level in any of its forms, and play or edit it. It stays open
/// over a running level.
/// <para>What is picked from the lists is chosen at once (<see cref="EditedLevel"/>). What is typed is chosen when
/// "Play" or "Edit" is pressed; only its number becomes the player's current level at once.</para>
/// </summary>
public sealed class LevelSelector : Component
{
    /// <summary>
    /// Seconds after the start of a level in which no other one starts: it would meet a level of which only half is
    /// there.
    /// </summary>
    private const float StartCooldown = 0.5f;

    private const int MaxLevel = 10000;

    /// <summary>
    /// How the files of each form end, in the order in which the template lists them in <see cref="FormDropDown"/>.
    /// Those of events have endings of their own.
    /// </summary>
    private static readonly string[] Forms =
    [
        "", // "Normal"
        "_SPL", // "Easiest"
        "_SP", // "Easier"
        "_MP", // "Medium plus"
        "_1", // "Other"
        "_H", // "Hard"
        "_M", // "Medium"
        EditedLevel.EventForm,
    ];

    // ---- Set by the template "LevelSelector" ----

    public InputField? LevelInput { get; set; }

    public DropDown? FormDropDown { get; set; }

    public DropDown? VersionDropDown { get; set; }

    public SceneObject? EventFields { get; set; }

    public Toggle? FiveLevelsToggle { get; set; }

    public Toggle? TenLevelsToggle { get; set; }

    public InputField? EventSetInput { get; set; }

    public InputField? EventTierInput { get; set; }

    /// <summary>The game time at which a level was started last.</summary>
    private float lastStart = float.NegativeInfinity;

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
        // Also if they are hidden: ApplyInput reads them, whatever the form is.
        EventChoice.Show(EditedLevel.Event);
    }

    public void OnDropDownValueChanged(int index)
    {
        EditedLevel.Form = Forms[Math.Clamp(index, 0, Forms.Length - 1)];
        ShowEventChoice();
    }

    public void OnVersionDropDownValueChanged(int version) =>
        EditedLevel.Event = EditedLevel.Event with { Version = version };

    public void OnEventTypeChanged(Toggle toggle) => EventChoice.OnSizeChanged(toggle);

    /// <summary>
    /// Somebody types. The number with which a name begins becomes the current level at once, as other windows show
    /// that. The name itself is only chosen with a button.
    /// </summary>
    public void OnInputValueChanged()
    {
        if (int.TryParse(LevelInput!.Text.Trim().Split('_')[0], CultureInfo.InvariantCulture, out var level))
            UserProfile.SetCurrentLevel(level);
    }

    // ---- The buttons ----

    private static bool IsOnMap => ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    /// <summary>
    /// Whether another level can begin in place of the running one. A lesson is to be seen to its end.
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
        else if (CanReplaceLevel && TryStart())
        {
            ChooseNeighbour(step);
            ChosenLevelStart.ReplaceLevel();
        }
    }

    /// <summary>Chooses the next level, or the one before. What is picked from the lists stays.</summary>
    private void ChooseNeighbour(int step)
    {
        var name = EditedLevel.Name.Length > 0 ? EditedLevel.Name : LevelInput!.Text;
        var number = EditedLevel.NumberIn(name, defaultNumber: 0) + step;
        EditedLevel.Choose(TypedText.Text(Math.Clamp(number, 1, MaxLevel)));
        LevelInput!.Text = EditedLevel.Name;
    }

    public void OnPlayButtonPressed()
    {
        if (!TryStart())
            return;

        ApplyInput();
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

    /// <returns>Whether this press may start a level. Then others may not for a while.</returns>
    private bool TryStart()
    {
        if (Clock.GameTime - lastStart < StartCooldown)
            return false;
        lastStart = Clock.GameTime;
        return true;
    }

    public void OnEditButtonPressed()
    {
        ApplyInput();
        EditedLevel.MoveFormIntoName();
        Scenes.Load("GameEditor");
    }

    private void ApplyInput()
    {
        EditedLevel.Event = EventChoice.Typed;
        EditedLevel.Choose(LevelInput!.Text);
    }

    public void OnCloseButtonPressed() => Destroy(Object);
}
