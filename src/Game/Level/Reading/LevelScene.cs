using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Builds one level by itself, without map, menus and waiting times. Tests and the program's command line play it, or
/// list what was read. The level editor finds out whether the game can open what it has written.
/// </summary>
public sealed class LevelScene : Component
{
    /// <summary>If the level is faulty, the last line of a <see cref="Dump"/> begins with this.</summary>
    public const string FaultMark = "\nFAULT ";

    private const string SceneTemplate = "Scenes/LevelView";

    /// <summary>The text in that template with the name of the level, or what is wrong with it.</summary>
    private const string NameLabel = "GamePlay/name";

    /// <summary>Whether the level begins with its lesson.</summary>
    public bool HasLesson = true;

    /// <summary>Opens a level to be played.</summary>
    /// <param name="wanted">The number of a level, or the path of a file.</param>
    public static void Open(string wanted, bool hasLesson = true)
    {
        Choose(wanted);
        var view = Templates.Load(SceneTemplate)!.Spawn();
        view.Add<LevelScene>().HasLesson = hasLesson;
    }

    /// <summary>Builds a level and lists everything that was read, see <see cref="LevelDump"/>.</summary>
    public static string Dump(string wanted)
    {
        Choose(wanted);
        var view = Templates.Load(SceneTemplate)!.Spawn();
        var fault = Build(view);
        var dump = WriteDifficulty(view, UserProfile.CurrentLevel) + LevelDump.Write();
        // The dump ends with the line break with which the mark begins.
        return fault is null ? dump : dump + FaultMark[1..] + fault + "\n";
    }

    /// <summary>Builds a level, and removes it at once. Everything else is as before then.</summary>
    /// <returns>Why the game cannot open it; null if it can.</returns>
    public static string? FindFault(string name, string document)
    {
        var documentBefore = LevelSource.GivenDocument;
        var hadProfile = UserProfile.Instance != null;
        var wasInputEnabled = InputController.IsInputEnabled;
        LevelSource.GivenDocument = (name, document);
        var view = Templates.Load(SceneTemplate)!.Spawn();
        try
        {
            return Build(view);
        }
        finally
        {
            Destroy(view);
            if (!hadProfile && UserProfile.Instance != null)
                Destroy(UserProfile.Instance.Object);
            LevelSource.GivenDocument = documentBefore;
            // The screen of a level shuts the input until the board is there.
            if (wasInputEnabled)
                InputController.Instance.EnableInput();
        }
    }

    /// <summary>The first line of a dump: how hard the level is meant to be.</summary>
    private static string WriteDifficulty(SceneObject view, int level) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"level {level}: {view.Add<DifficultyLookup>().GetLevelDifficulty(level)}\n"
        );

    /// <summary>
    /// Makes a level the current one. A file with a name such as "Level-12.xml" is played as level 12, any other as
    /// level 1.
    /// </summary>
    public static void Choose(string wanted)
    {
        LevelSource.GivenDocument = null;
        if (int.TryParse(wanted, CultureInfo.InvariantCulture, out var number))
        {
            UserProfile.SetCurrentLevel(number);
            return;
        }

        if (!File.Exists(wanted))
            throw new FormatException($"There is no level {wanted}");
        var name = Path.GetFileNameWithoutExtension(wanted);
        LevelSource.GivenDocument = (name, File.ReadAllText(wanted));
        var hasNumber = int.TryParse(name.Replace("Level-", ""), CultureInfo.InvariantCulture, out number);
        UserProfile.SetCurrentLevel(hasNumber ? number : 1);
    }

    /// <summary>Builds the current level in this view.</summary>
    /// <returns>What is wrong with the level; null if it could be built.</returns>
    private static string? Build(SceneObject view)
    {
        if (UserProfile.Instance == null)
            new SceneObject(nameof(UserProfile)).Add<UserProfile>();
        var panel = LevelScreen.Instance!.LevelRoot!;
        panel.Add<LevelController>().TakeBoard();
        panel.Add<Board>();
        try
        {
            panel.Add<HintFinder>();
            panel.Add<LevelReader>().ReadLevel();
            LevelController.Instance!.JoinCells();
            return null;
        }
        catch (LevelException fault)
        {
            return fault.Message;
        }
        finally
        {
            // The reader leaves the board beside the screen. Nothing lets it slide in here.
            LevelController.Instance!.BoardRoot!.LocalPosition = Vector3.Zero;
            view.Require(NameLabel).Require<TextView>().Text = LevelScreen.Instance!.LevelName;
        }
    }

    protected override void OnStart()
    {
        if (Build(Object) is { } fault)
        {
            Log.Error(fault);
            Object.Require(NameLabel).Require<TextView>().Text = fault;
            return;
        }

        BeginPlay();
    }

    /// <summary>Does at once what takes its time in the game, where the player sees a level begin.</summary>
    private void BeginPlay()
    {
        var screen = LevelScreen.Instance!;
        ScreenStack.Instance.PushScreen(screen.Object);
        screen.Object.GetOrAdd<BoardInput>();
        screen.MarkOpened();
        Constants.OfferLessons(HasLesson);
        var board = Board.Instance!;
        board.CancelCalls(nameof(board.SetUp));
        board.SetUp();
        board.LessonCourse.Choose();
        LevelController.Instance!.StartRoutine(board.StartPlay());
    }
}
