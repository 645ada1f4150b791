using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The level file that makers of levels have chosen to play or to edit. It is found by its name, such as "12_SP".
/// Players have no such choice: the number of their level (<see cref="UserProfile.CurrentLevel"/>) is all they need.
/// </summary>
public static class EditedLevel
{
    /// <summary>
    /// A value of <see cref="Form"/>: the level is one of an event, and <see cref="Event"/> says which.
    /// </summary>
    internal const string EventForm = "events";

    /// <summary>The name that <see cref="Choose"/> got last, and the current level after that.</summary>
    private static (string Name, int Number) lastChoice;

    /// <summary>
    /// As it was typed, often with the ending of a form: "12_SP". Empty if only <see cref="UserProfile.CurrentLevel"/>
    /// was chosen.
    /// </summary>
    public static string Name { get; private set; } = "";

    /// <summary>
    /// The form that was picked from a list, beside the name: an ending such as "_SP", or <see cref="EventForm"/>.
    /// Empty if the name says it all.
    /// </summary>
    public static string Form { get; private set; } = "";

    /// <summary>Only counts as long as <see cref="Form"/> is <see cref="EventForm"/>.</summary>
    public static EventLevelChoice Event { get; private set; } = new("5", "1", "1", 0);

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

    /// <summary>Changes only the name, as long as somebody types it. The current level stays.</summary>
    public static void Rename(string name) => Name = name;

    public static void ChooseForm(string form) => Form = form;

    public static void ChooseEvent(EventLevelChoice choice) => Event = choice;

    /// <summary>Makes the form a part of the name, for the editor only knows names.</summary>
    public static void JoinNameAndForm() => (Name, Form) = (FullName, "");

    /// <summary>
    /// To be called after a level was chosen by its number, as on the map: an old name for another number goes.
    /// </summary>
    public static void MatchNameToNumber()
    {
        var number = UserProfile.CurrentLevel;
        var isNameOfNumber = NumberIn(Name, orElse: -1) == number;
        // "draft" belongs to the number that was the current one when "draft" was chosen.
        var wasChosenWithNumber = Name.Length > 0 && lastChoice == (Name, number);
        if (!isNameOfNumber && !wasChosenWithNumber)
            (Name, Form) = (Number, "");
    }
}
