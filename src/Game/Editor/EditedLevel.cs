using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The level file that makers of levels have chosen to play or to edit. Players have no such choice: the number of
/// their level (<see cref="UserProfile.CurrentLevel"/>) is all they need.
/// <para>A file such as "12_SP" has a name and a form. Makers type the name and pick the form from a list, or they type
/// both: then all of "12_SP" is the name.</para>
/// <para>To open, save or play a level, <see cref="Choose"/> it: the player's current level follows. While somebody
/// types in the editor's field for the name, it only calls <see cref="SetNameOnly"/>.</para>
/// </summary>
public static class EditedLevel
{
    /// <summary>A <see cref="Form"/>: the level is one of an event, and <see cref="Event"/> says which.</summary>
    internal const string EventForm = "events";

    /// <summary>As it was typed. Empty if only a number was chosen, as on the map.</summary>
    public static string Name => chosen.Text;

    /// <summary>What was picked from the list: "_SP", <see cref="EventForm"/>, or nothing.</summary>
    public static string Form { get; set; } = "";

    /// <summary>Only counts as long as <see cref="Form"/> is <see cref="EventForm"/>.</summary>
    public static EventLevelChoice Event { get; set; } = new(Size: "5", Set: "1", Tier: "1", Version: 0);

    private static ChosenName chosen = new(Text: "", Level: 0);

    /// <param name="Text">The <see cref="Name"/>.</param>
    /// <param name="Level">
    /// The number of the level to which the name belongs. A name without a number, such as "draft", belongs to the
    /// level that was current when it was chosen. 0 if it belongs to none.
    /// </param>
    private readonly record struct ChosenName(string Text, int Level);

    /// <summary>The name of the file: "12_SP", "7_10-p2-s5-alt".</summary>
    public static string FullName
    {
        get
        {
            if (Form == EventForm)
                return Name + Event.Ending;
            var hasTypedForm = Name.Contains('_');
            return hasTypedForm ? Name : Name + Form;
        }
    }

    /// <summary>What the fields for a level's name show: the current level's number if no name was typed.</summary>
    public static string NameOrNumber => Name.Length > 0 ? Name : CurrentNumber;

    private static string CurrentNumber => UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);

    /// <summary>The number with which a name begins: 12 for "12_SP".</summary>
    /// <param name="defaultNumber">For names without a number, such as "draft".</param>
    internal static int NumberIn(string name, int defaultNumber) => name.Split('_')[0].ToIntOrDefault(defaultNumber);

    // ---- Choosing a level, which also becomes the current one ----

    /// <summary>
    /// Chooses a level by its name. Its number becomes the current level, by which many windows go; a name without one,
    /// such as "draft", leaves the current level as it is.
    /// </summary>
    public static void Choose(string name)
    {
        UserProfile.SetCurrentLevel(Math.Max(NumberIn(name, defaultNumber: UserProfile.CurrentLevel), 1));
        chosen = new ChosenName(name, Level: name.Length > 0 ? UserProfile.CurrentLevel : 0);
    }

    /// <summary>Chooses a level by the name of its file, which may be that of an event: "7_10-p2-s5-alt".</summary>
    public static void ChooseFile(string fullName)
    {
        if (EventLevelChoice.Parse(fullName) is var (number, choice))
        {
            (Form, Event) = (EventForm, choice);
            Choose(number);
        }
        else
        {
            Form = "";
            Choose(fullName);
        }
    }

    // ---- Changing the name alone: the current level stays as it is ----

    /// <summary>Sets a name that is still being typed, that of a level that is about to be loaded, or none.</summary>
    public static void SetNameOnly(string name) =>
        chosen = new ChosenName(name, Level: NumberIn(name, defaultNumber: 0));

    /// <summary>Makes "12_SP" the name if "12" was typed and "_SP" picked: the editor only knows names.</summary>
    public static void MoveFormIntoName()
    {
        chosen = chosen with { Text = FullName };
        Form = "";
    }

    /// <summary>
    /// To be called after a level was chosen by its number, as on the map. Then the number becomes the name. Only a
    /// name that belongs to this very level stays, such as "12_SP" for level 12.
    /// </summary>
    public static void FollowCurrentLevel()
    {
        if (chosen.Level == UserProfile.CurrentLevel)
            return;
        chosen = new ChosenName(CurrentNumber, UserProfile.CurrentLevel);
        Form = "";
    }
}
