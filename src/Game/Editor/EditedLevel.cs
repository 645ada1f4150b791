using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The level file that makers of levels have chosen to play or to edit. Players have no choice: their number says it
/// all.
/// </summary>
public static class EditedLevel
{
    /// <summary>The form of all levels that lie in the folder of the events.</summary>
    internal const string EventForm = "events";

    /// <summary>The name and the number of the level that <see cref="Choose"/> was called for last.</summary>
    private static (string Name, int Number) chosen;

    /// <summary>
    /// As it was typed, often with the ending of a form: "12_SP". Empty if only <see cref="UserProfile.CurrentLevel"/>
    /// was chosen.
    /// </summary>
    public static string Name { get; private set; } = "";

    /// <summary>What is added to the name, such as "_SP", or <see cref="EventForm"/>.</summary>
    public static string Form { get; private set; } = "";

    /// <summary>Counts only with <see cref="EventForm"/>.</summary>
    public static EventLevelChoice Event { get; private set; } = new("5", "1", "1", 0);

    public static string NameOrNumber => Name.Length > 0 ? Name : Number;

    /// <summary>The name with its form: "12_SP", "7_10-p2-s5-alt".</summary>
    public static string FullName => Name + (Form == EventForm ? Event.Ending : Form);

    private static string Number => UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The number of the current level follows the name: other windows go by it. A name without one, such as "draft",
    /// stands for the number that was there.
    /// </summary>
    public static void Choose(string name)
    {
        Name = name;
        UserProfile.SetCurrentLevel(Math.Max(name.Split('_')[0].ToIntOrDefault(UserProfile.CurrentLevel), 1));
        chosen = (name, UserProfile.CurrentLevel);
    }

    /// <summary>Somebody is still typing: the current level stays.</summary>
    public static void Rename(string name) => Name = name;

    public static void ChooseForm(string form) => Form = form;

    public static void ChooseEvent(EventLevelChoice choice) => Event = choice;

    /// <summary>Makes the form a part of the name, as the editor wants it.</summary>
    public static void JoinNameAndForm() => (Name, Form) = (FullName, "");

    /// <summary>
    /// To be called after a level was chosen by its number, as on the map. A name that was chosen before stays only if
    /// it belongs to that number.
    /// </summary>
    public static void MatchNameToNumber()
    {
        // A name without a number, such as "draft", belongs to the number that was there.
        var isStillChosen = Name.Length > 0 && chosen == (Name, UserProfile.CurrentLevel);
        var beginsWithNumber = Name.Split('_')[0].ToIntOrDefault(-1) == UserProfile.CurrentLevel;
        if (!isStillChosen && !beginsWithNumber)
            (Name, Form) = (Number, "");
    }
}
