using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The level file that makers of levels have chosen to play or to edit. Players have no such choice: the number of
/// their level (<see cref="UserProfile.CurrentLevel"/>) is all they need.
/// <para>The file "12_SP" is chosen in one of two ways: by typing "12_SP", which is all <see cref="Name"/> then, or by
/// typing "12" and picking the <see cref="Form"/> "_SP" from a list. <see cref="FullName"/> is "12_SP" in both.</para>
/// </summary>
public static class EditedLevel
{
    /// <summary>
    /// A value of <see cref="Form"/>: the level is one of an event, and <see cref="Event"/> says which.
    /// </summary>
    internal const string EventForm = "events";

    /// <summary>
    /// The name that <see cref="Choose"/> got last, and the current level after that: a name without a number, such as
    /// "draft", belongs to that level.
    /// </summary>
    private static (string Name, int Number) lastChoice;

    /// <summary>As it was typed. Empty if only <see cref="UserProfile.CurrentLevel"/> was chosen.</summary>
    public static string Name { get; private set; } = "";

    /// <summary>
    /// The form that was picked from a list, beside the name: an ending such as "_SP", or <see cref="EventForm"/>.
    /// Empty if the name says it all.
    /// </summary>
    public static string Form { get; private set; } = "";

    /// <summary>Only counts as long as <see cref="Form"/> is <see cref="EventForm"/>.</summary>
    public static EventLevelChoice Event { get; private set; } = new(Size: "5", Set: "1", Tier: "1", Version: 0);

    /// <summary>What the fields for a level's name show: the current level's number if no name was typed.</summary>
    public static string NameOrNumber => Name.Length > 0 ? Name : Number;

    /// <summary>The name with its form: "12_SP", "7_10-p2-s5-alt".</summary>
    public static string FullName => Name + (Form == EventForm ? Event.Ending : Form);

    private static string Number => UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);

    /// <summary>The number with which a name begins: 12 for "12_SP".</summary>
    /// <param name="orElse">For names without a number, such as "draft".</param>
    internal static int NumberIn(string name, int orElse) => name.Split('_')[0].ToIntOrDefault(orElse);

    /// <summary>
    /// Chooses a level by its name. Its number becomes the current level, by which many windows go; a name without one,
    /// such as "draft", leaves the current level as it is.
    /// </summary>
    public static void Choose(string name)
    {
        Name = name;
        UserProfile.SetCurrentLevel(Math.Max(NumberIn(name, orElse: UserProfile.CurrentLevel), 1));
        lastChoice = (name, UserProfile.CurrentLevel);
    }

    /// <summary>
    /// For names that are still being typed, and to forget the name: the current level stays, unlike in
    /// <see cref="Choose"/>.
    /// </summary>
    public static void SetNameOnly(string name) => Name = name;

    public static void ChooseForm(string form) => Form = form;

    public static void ChooseEvent(EventLevelChoice choice) => Event = choice;

    /// <summary>Makes "12_SP" the name if "12" was typed and "_SP" picked, for the editor only knows names.</summary>
    public static void MoveFormIntoName() => (Name, Form) = (FullName, "");

    /// <summary>
    /// To be called after a level was chosen by its number, as on the map. If the name is that of another level, the
    /// number takes its place.
    /// </summary>
    public static void ForgetNameOfOtherNumber()
    {
        var number = UserProfile.CurrentLevel;
        var isNameOfNumber = NumberIn(Name, orElse: -1) == number;
        var wasChosenWithNumber = Name.Length > 0 && lastChoice == (Name, number);
        if (!isNameOfNumber && !wasChosenWithNumber)
            (Name, Form) = (Number, "");
    }
}
