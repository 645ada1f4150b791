using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// The lessons of all levels, as in content/data/Lessons.json. Members are named as in that file, misspelt or not;
/// content/levels/LESSONS.md tells how to write a lesson.
/// </summary>
public sealed class Lessons
{
    public List<Lesson> ListOfHelpDetails = [];

    /// <summary>Lets the screen's template name the file.</summary>
    public static Lessons Parse(string name) => GameData.Load<Lessons>(name) ?? new Lessons();
}

/// <summary>What the player is taught at the start of a level, step by step.</summary>
public sealed class Lesson
{
    /// <summary>Name of the object that holds the lesson in the scene. Any name will do.</summary>
    public string HelpName = "";

    /// <summary>The level that begins with the lesson; 0 for the first one in which its power can be used.</summary>
    public int LevelNo;

    /// <summary>Number of steps.</summary>
    public int Step;

    /// <summary>
    /// The thing that has to act in step 2 as the text says: a name such as <see cref="Board.BossStage"/>, or nothing.
    /// </summary>
    public string Stage = "";

    public List<LessonStep> _HelpContent = [];
}

/// <summary>One step. Lists of cells are names such as "4_2,4_3": row and column from 0, no blanks.</summary>
public sealed class LessonStep
{
    /// <summary>Only tells something: no cell can be touched, the button says OK.</summary>
    public bool isHint;

    public bool isTextBox = true;
    public LessonText _TextBox = new();

    /// <summary>
    /// A hand shows the swap of the first two work cells. It comes out of the text box, so there must be one.
    /// </summary>
    public bool isHandAnim;

    public LessonMode Mode;

    /// <summary>Cells whose sweets stay bright in the darkness.</summary>
    public string CandyHLlist = "";

    /// <summary>Cells whose tiles stay bright, with their jelly or stone.</summary>
    public string BlockHLlist = "";

    /// <summary>
    /// The only cells that can be touched. With a power the hand shows the first one, and all can be touched.
    /// </summary>
    public string WorkBlocks = "";

    /// <summary>The power of the bar that the step teaches, free of charge, in place of a swap.</summary>
    public int Power;

    /// <summary>What the card of that power says here, where it does something else than later.</summary>
    public string CardTextID = "";

    /// <summary>The step has a button that ends the whole lesson.</summary>
    public bool isSkipButton;

    public OrientedPlace SkpiButtonPossition = new()
    {
        Portrait = new Vector2(190, -284),
        LandScape = new Vector2(440, -285),
    };
}

/// <summary>What the player does in a step. The file of the lessons has these names.</summary>
public enum LessonMode
{
    swap = 0,

    /// <summary>Taps reach the board. They do not end the step, so it needs a button.</summary>
    tap = 1,
}

/// <summary>The text box of a step.</summary>
public sealed class LessonText
{
    public string TextID = "";

    /// <summary>Below the board, unless the lesson needs another place.</summary>
    public OrientedPlace BoxPosition = new() { Portrait = new Vector2(0, -420), LandScape = new Vector2(20, -285) };
}

/// <summary>A place from the middle of the screen, for each way the screen is laid out.</summary>
public sealed class OrientedPlace
{
    public Vector2 Portrait,
        LandScape;

    public Vector2 For(int orientation) => orientation == OrientationDetector.LandscapeLeft ? LandScape : Portrait;
}
